/*
 * Builds a location's plot upgrades from its "upgrades" table, where a plot skips rows without a
 * booster for it.
 */
#include "Tillwick.Game/farm/PlotUpgrades.h"

#include "Tillwick.Game/farm/UpgradeTables.h"

namespace Quorvel::Tillwick {

UpgradeItems PlotUpgrades::CreateNew(const std::string& location) {
    return UpgradeTables::ReadPlots(*_plotDatas.Create(location), "upgrades",
                                    UpgradeTables::Required::Booster, BoosterCurrency::currencyCash);
}

} // namespace Quorvel::Tillwick
