/*
 * Joins the upgrades of the whole farm and of its plots into one catalog, the farm's first; the
 * plot items are shared with PlotUpgrades, not duplicated.
 */
#include "Tillwick.Game/farm/upgrades/CashUpgradesFactory.h"

#include "Tillwick.Game/farm/upgrades/UpgradeTables.h"

namespace Quorvel::Tillwick {

std::shared_ptr<CashUpgrades> CashUpgradesFactory::CreateNew(const std::string& location) {
    auto items =
        UpgradeTables::ReadGlobal(location, "cash_upgrades", "player__", BoosterCurrency::currencyCash);
    const auto plotItems = _plotUpgrades.Create(location);
    items.insert(items.end(), plotItems.begin(), plotItems.end());
    return std::make_shared<CashUpgrades>(std::move(items));
}

} // namespace Quorvel::Tillwick
