#pragma once

#include "Tillwick.Game/farm/crops/PlotDatas.h"
#include "Tillwick.Game/farm/upgrades/UpgradeCatalog.h"

#include <string>

// Reads the tables that the catalogs of upgrades are made of.
namespace Quorvel::Tillwick::UpgradeTables {

// A table with an id, a price and a booster in each row. Ids get the prefix.
UpgradeItems ReadGlobal(const std::string& location, const std::string& tableName,
                        const std::string& idPrefix, BoosterCurrency currency);

// Which cell of a pair says whether a plot has the upgrade.
enum class Required { Price, Booster };

// A table with an id and then a price and a booster for each economy row. Every plot gets the upgrades of its
// economy row.
UpgradeItems ReadPlots(const PlotDatas& plots, const std::string& tableName, Required required,
                       BoosterCurrency currency);

} // namespace Quorvel::Tillwick::UpgradeTables
