/*
 * Reads the silo's levels from the resource "siloUpgrades", one item for each row.
 */
#include "Tillwick.Game/farm/silo/SiloUpgradeItem.h"

#include "Tillwick.Game/config/TSVExtracting.h"
#include "Tillwick.Game/config/TSVParser.h"

namespace Quorvel::Tillwick {

std::vector<SiloUpgradeItem> SiloUpgradeItem::ParseSiloUpgradeItems() {
    using namespace TSVExtracting;
    return TSVParser::parser().ParseResource<std::vector<SiloUpgradeItem>>(
        "siloUpgrades", [](const TSVTable& rows) {
            const auto number = [](const TSVRow& row, std::size_t column) {
                return asInt(row, column, toError<std::int32_t>());
            };
            auto levels = ReadRows(rows, [&](const TSVRow& row) {
                // The columns fill the fields by position. All are whole numbers, so a swapped
                // column would go unnoticed.
                return SiloUpgradeItem{number(row, 0), number(row, 1), number(row, 2), number(row, 3)};
            });
            // SiloManager uses the first and last level without a check, so the list must not be
            // empty.
            if (levels.empty()) throw Kiln::FormatError("The table of silo levels is empty.");
            return levels;
        });
}

} // namespace Quorvel::Tillwick
