#pragma once

#include "Kiln/objects/SceneObject.h"
#include "Tillwick.Game/shop/page/IMainShopData.h"

#include <map>
#include <string>

namespace Quorvel::Tillwick {

class MainShopData;

// Sells the upgrades that cost coins, or those that cost seeds: always the few cheapest ones. What is bought
// goes, and the next one moves up.
class MainShopUpgradeContent : public Kiln::Component {
public:
    void Init(const MainShopData& shop) { _shop = &shop; }
    static constexpr auto Injection = &MainShopUpgradeContent::Init;
    void OnCreated() override;

private:
    void ShowRows(const IMainShopData::Items& offered);

    const MainShopData* _shop = nullptr;
    std::map<std::string, Kiln::Ref<Kiln::SceneObject>> _rows; // by the upgrade's id
};

} // namespace Quorvel::Tillwick
