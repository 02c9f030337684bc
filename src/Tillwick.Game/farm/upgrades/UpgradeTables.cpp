#include "Tillwick.Game/farm/upgrades/UpgradeTables.h"

#include "Kiln/base/Error.h"
#include "Kiln/base/NumberText.h"
#include "Tillwick.Game/config/TSVExtracting.h"
#include "Tillwick.Game/config/TSVParser.h"

#include <algorithm>
#include <functional>
#include <ranges>

namespace Quorvel::Tillwick::UpgradeTables {

namespace {

constexpr int headerRows = 2;

// Calls make for each row after the header. Only the rows are cached: locations may share a table, but each
// needs its own upgrades.
template <class Make> void ReadRows(const std::string& location, const std::string& tableName, Make make) {
    auto& tables = TSVParser::parser();
    const auto rows = tables.ParseEventResource<TSVTable>(location, tableName, std::identity());
    try {
        std::ranges::for_each(rows | std::views::drop(headerRows), make);
    } catch (...) {
        const std::string own = TSVParser::LocationizedPath(location, tableName);
        tables.ReportCaughtFault(tables.HasResource(own) ? own : tableName);
        throw;
    }
}

std::string Cell(const TSVRow& row, int column) {
    return TSVExtracting::asString(row, column, TSVExtracting::toError<std::string>());
}

std::shared_ptr<UpgradeItem> MakeItem(const TSVRow& row, const std::string& idPrefix, int priceColumn,
                                      BoosterCurrency currency) {
    return std::make_shared<UpgradeItem>(
        idPrefix + Cell(row, 0),
        TSVExtracting::asBigDouble(row, priceColumn, TSVExtracting::toError<BigDouble>()),
        Booster::parseBooster(Cell(row, priceColumn + 1), currency));
}

// Economy row 1 has the columns 1 and 2, row 2 has 3 and 4.
int PriceColumn(const PlotData& plot) {
    const int economy = Kiln::Parse<int>(plot.Economy->ID);
    if (economy < 1) throw Kiln::FormatError("The economy row " + plot.Economy->ID + " has no upgrades.");
    return 2 * economy - 1;
}

} // namespace

UpgradeItems ReadGlobal(const std::string& location, const std::string& tableName,
                        const std::string& idPrefix, BoosterCurrency currency) {
    UpgradeItems items;
    ReadRows(location, tableName,
             [&](const TSVRow& row) { items.push_back(MakeItem(row, idPrefix, 1, currency)); });
    return items;
}

UpgradeItems ReadPlots(const PlotDatas& plots, const std::string& tableName, Required required,
                       BoosterCurrency currency) {
    UpgradeItems items;
    for (const auto& [name, plot] : plots.NameToData) {
        const int priceColumn = PriceColumn(*plot);
        const int requiredColumn = required == Required::Price ? priceColumn : priceColumn + 1;
        ReadRows(plots.Location, tableName, [&](const TSVRow& row) {
            if (!Cell(row, requiredColumn).empty())
                items.push_back(MakeItem(row, name + "_", priceColumn, currency));
        });
    }
    return items;
}

} // namespace Quorvel::Tillwick::UpgradeTables
