#pragma once

#include "Kiln/objects/SceneObject.h"
#include "Tillwick.Game/shop/page/IMainShopData.h"

#include <map>
#include <string>

namespace Quorvel::Tillwick {

class MainShopData;

// Sells upgrades for coins, or those for seeds: always the few cheapest ones. When one is bought, the next
// one moves up. If none is left to move up, one place at the end stays empty.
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
