/*
 * Looks up saved ids in the catalog, keeping their order and any duplicates; an unknown id is
 * logged and skipped, so the rest still load.
 */
#include "Tillwick.Game/farm/upgrades/CashUpgrades.h"

#include "Tillwick.Core/log/Debuggable.h"

namespace Quorvel::Tillwick {

UpgradeItems CashUpgrades::JSONToCashUpgrades(const Kiln::Json& ids) const {
    UpgradeItems items;
    for (const auto& id : ids.Items()) {
        if (const auto* item = IdToItem.Find(id.Text()))
            items.push_back(*item);
        else
            Debuggable::debug(*this, "Tried to get CashUpgradeItem for " + id.PrintSave() +
                                         ": there is no such upgrade");
    }
    return items;
}

} // namespace Quorvel::Tillwick
