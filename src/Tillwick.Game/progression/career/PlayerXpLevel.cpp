/*
 * Reads the table of player levels, with the starting experience in column 0 and the title key in
 * column 1; row order gives the level numbers.
 */
#include "Tillwick.Game/progression/career/PlayerXpLevel.h"

#include "Tillwick.Game/config/TSVExtracting.h"
#include "Tillwick.Game/config/TSVParser.h"

namespace Quorvel::Tillwick {

std::vector<PlayerXpLevel> PlayerXpLevel::parseLevels() {
    using namespace TSVExtracting;
    return TSVParser::parser().ParseResource<std::vector<PlayerXpLevel>>(XP_FILE, [](const TSVTable& rows) {
        auto levels = ReadRows(rows, [](const TSVRow& row) {
            return PlayerXpLevel{asLong(row, 0, toError<std::int64_t>()),
                                 asString(row, 1, toError<std::string>())};
        });
        // PlayerXp falls back to the last row at the table's end, so there must be one.
        if (levels.empty()) throw Kiln::FormatError("The table of player levels is empty.");
        return levels;
    });
}

} // namespace Quorvel::Tillwick
