/*
 * Makes upgrade items from tables in which each row is an upgrade and a price stands directly left
 * of its booster. ReadGlobal takes one item from every row, while ReadPlots goes through the table
 * once per plot, using the pair of columns that belongs to the plot's economy row. Both build
 * their items with MakeItem, whose ID prefix tells the plots' items apart.
 */
#include "Tillwick.Game/farm/UpgradeTables.h"

#include "Kiln/base/Error.h"
#include "Kiln/base/NumberText.h"
#include "Tillwick.Game/config/TSVExtracting.h"
#include "Tillwick.Game/config/TSVParser.h"

namespace Quorvel::Tillwick::UpgradeTables {

namespace {

using Row = std::vector<std::string>;
using Table = std::vector<Row>;
constexpr std::size_t headerRows = 2;

// The rows without the headers. Locations may share a table, but each makes upgrades of its own from it.
Table ReadRows(const std::string& location, const std::string& tableName) {
    return TSVParser::parser().ParseEventResource<Table>(location, tableName, [](const Table& table) {
        // The smaller number keeps the start within a table that has fewer rows than headers; the
        // result is then empty.
        return Table(table.begin() + static_cast<std::ptrdiff_t>(std::min(headerRows, table.size())),
                     table.end());
    });
}

std::string Cell(const Row& row, int column) {
    return TSVExtracting::asString(row, column, TSVExtracting::toError<std::string>());
}

std::shared_ptr<UpgradeItem> MakeItem(const Row& row, const std::string& idPrefix, int priceColumn,
                                      BoosterCurrency currency) {
    return std::make_shared<UpgradeItem>(
        idPrefix + Cell(row, 0),
        TSVExtracting::asBigDouble(row, priceColumn, TSVExtracting::toError<BigDouble>()),
        Booster::parseBooster(Cell(row, priceColumn + 1), currency));
}

// The first economy row has the columns 1 and 2.
int PriceColumn(const PlotData& plot) {
    const int economy = Kiln::Parse<int>(plot.Economy->ID);
    // Row 0 would lead to column -1, so it is refused here.
    if (economy < 1) throw Kiln::FormatError("The economy row " + plot.Economy->ID + " has no upgrades.");
    // Each economy row takes two columns after the ID: row 3 has its price in column 5 and its
    // booster in column 6.
    return 2 * economy - 1;
}

} // namespace

UpgradeItems ReadGlobal(const std::string& location, const std::string& tableName,
                        const std::string& idPrefix, BoosterCurrency currency) {
    UpgradeItems items;
    for (const auto& row : ReadRows(location, tableName))
        items.push_back(MakeItem(row, idPrefix, 1, currency));
    return items;
}

UpgradeItems ReadPlots(const PlotDatas& plots, const std::string& tableName, Required required,
                       BoosterCurrency currency) {
    const auto rows = ReadRows(plots.Location, tableName);
    UpgradeItems items;
    for (const auto& [name, plot] : plots.NameToData) {
        const int priceColumn = PriceColumn(*plot);
        const int requiredColumn = required == Required::Price ? priceColumn : priceColumn + 1;
        // An empty cell in the required column means that this plot doesn't have the upgrade. The
        // items come out grouped by plot, in table order within each.
        for (const auto& row : rows)
            if (!Cell(row, requiredColumn).empty())
                items.push_back(MakeItem(row, name + "_", priceColumn, currency));
    }
    return items;
}

} // namespace Quorvel::Tillwick::UpgradeTables
