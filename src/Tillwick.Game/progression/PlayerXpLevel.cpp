/*
 * Reads the table of XP levels from its TSV resource, one PlayerXpLevel for each row after the
 * first.
 */
#include "Tillwick.Game/progression/PlayerXpLevel.h"

#include "Tillwick.Game/config/TSVExtracting.h"
#include "Tillwick.Game/config/TSVParser.h"

namespace Quorvel::Tillwick {

std::vector<PlayerXpLevel> PlayerXpLevel::parseLevels() {
    return TSVParser::parser().ParseResource<std::vector<PlayerXpLevel>>(XP_FILE, TransformLevels);
}

std::vector<PlayerXpLevel> PlayerXpLevel::TransformLevels(const std::vector<std::vector<std::string>>& rows) {
    std::vector<PlayerXpLevel> levels;
    // Row 0 is skipped, so 11 rows give 10 levels and an empty table gives none. The fallbacks are
    // errors, not default values.
    for (std::size_t i = 1; i < rows.size(); ++i)
        levels.push_back({TSVExtracting::asLong(rows[i], 0, TSVExtracting::toError<std::int64_t>()),
                          TSVExtracting::asString(rows[i], 1, TSVExtracting::toError<std::string>())});
    return levels;
}

} // namespace Quorvel::Tillwick
