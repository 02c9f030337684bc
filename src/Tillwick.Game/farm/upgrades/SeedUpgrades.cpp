#include "Tillwick.Game/farm/upgrades/SeedUpgrades.h"

namespace Quorvel::Tillwick {

UpgradeItems SeedUpgrades::JSONToSeedUpgrades(const Kiln::Json* ids) const {
    UpgradeItems items;
    if (!ids) return items;
    for (const auto& id : ids->Items())
        if (const auto* item = IdToItem.Find(id.Text())) items.push_back(*item);
    return items;
}

} // namespace Quorvel::Tillwick
