/*
 * Reads the segment table into sorted definitions and tests a player's numbers against one of
 * them.
 */
#include "Tillwick.Game/offers/segments/SegmentDefinition.h"

#include "Kiln/base/NumberText.h"
#include "Tillwick.Game/config/TSVExtracting.h"
#include "Tillwick.Game/config/TSVParser.h"

#include <algorithm>

namespace Quorvel::Tillwick {

// An empty cell gives no value rather than 0, which leaves that side of a bound open.
static std::optional<int> NullableInt(const TSVRow& row, std::size_t column) {
    return TSVExtracting::nonEmpty(row, column) ? Kiln::TryParse<int>(row[column]) : std::nullopt;
}

bool SegmentDefinition::Matches(const PlayerMonetizationSnapshot& player) const {
    return Purchases.Within(player.Purchases) && TotalSpent.Within(player.TotalSpent) &&
           DaysSinceFirstSession.Within(player.DaysSinceFirstSession) &&
           DaysSinceLastPurchase.Within(player.DaysSinceLastPurchase) && AvgSpent.Within(player.AverageSpent);
}

// Rows without a name or an order are left out.
std::vector<SegmentDefinition> SegmentDefinition::ParseSegments() {
    using Segments = std::vector<SegmentDefinition>;
    return TSVParser::parser().ParseResource<Segments>("segments", [](const TSVTable& rows) {
        Segments segments;
        for (const auto& row : rows | std::views::drop(1)) {
            const auto order = NullableInt(row, 0);
            if (!order || !TSVExtracting::nonEmpty(row, 1)) continue;
            // Each bound takes two neighbouring columns, minimum then maximum, both inclusive:
            // bounds(2) reads columns 2 and 3. A 5 followed by an empty cell means five or more.
            const auto bounds = [&](int column) {
                return Bounds{NullableInt(row, column), NullableInt(row, column + 1)};
            };
            segments.push_back({*order, row[1], bounds(2), bounds(4), bounds(6), bounds(8), bounds(10)});
        }
        // Stable, so rows with the same order stay as in the table; this decides which one wins
        // when both match.
        std::ranges::stable_sort(segments, {}, &SegmentDefinition::SortOrder);
        return segments;
    });
}

} // namespace Quorvel::Tillwick
