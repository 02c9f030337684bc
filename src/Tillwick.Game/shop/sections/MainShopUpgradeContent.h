#pragma once

#include "Kiln/objects/SceneObject.h"
#include "Tillwick.Game/shop/page/IMainShopData.h"

#include <map>
#include <string>

namespace Quorvel::Tillwick {

class MainShopData;

// Sells the upgrades that cost coins, or those that cost seeds: always the few cheapest ones. What is bought
// goes, and the next one moves up. Below the last ones, the place of one more stays empty.
class MainShopUpgradeContent : public Kiln::Component {
public:
    void OnCreated() override;

private:
    void ShowRows(const IMainShopData::Items& offered);

    Kiln::Need<const MainShopData> _shop{*this};
    std::map<std::string, Kiln::Ref<Kiln::SceneObject>> _rows; // by the upgrade's id
    Kiln::Ref<Kiln::SceneObject> _gap;
};

} // namespace Quorvel::Tillwick
