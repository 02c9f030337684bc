/*
 * Builds a location's plot upgrades from its plot data, with a booster as the required part and
 * coins as the currency.
 */
#include "Tillwick.Game/farm/upgrades/PlotUpgrades.h"

#include "Tillwick.Game/farm/upgrades/UpgradeTables.h"

namespace Quorvel::Tillwick {

UpgradeItems PlotUpgrades::CreateNew(const std::string& location) {
    return UpgradeTables::ReadPlots(*_plotDatas.Create(location), "upgrades",
                                    UpgradeTables::Required::Booster, BoosterCurrency::currencyCash);
}

} // namespace Quorvel::Tillwick
