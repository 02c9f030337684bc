#pragma once

#include "Tillwick.Game/farm/crops/PlotDatas.h"
#include "Tillwick.Game/farm/upgrades/UpgradeCatalog.h"

#include <string>

// Reads the tables for the catalogs of upgrades.
namespace Quorvel::Tillwick::UpgradeTables {

// Reads a table with an id, a price and a booster in each row, and puts the prefix before the ids.
UpgradeItems ReadGlobal(const std::string& location, const std::string& tableName,
                        const std::string& idPrefix, BoosterCurrency currency);

// Which cell must be filled for a plot to have the upgrade.
enum class Required { Price, Booster };

// Reads a table with an id, then a price and a booster for each economy row. Each plot gets the upgrades of
// its economy row.
UpgradeItems ReadPlots(const PlotDatas& plots, const std::string& tableName, Required required,
                       BoosterCurrency currency);

} // namespace Quorvel::Tillwick::UpgradeTables
