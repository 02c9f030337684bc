/*
 * Picks the first definition in list order that matches, so the earlier one wins where segments
 * overlap; an empty list gives no name.
 */
#include "Tillwick.Game/offers/segments/SegmentEvaluator.h"

#include <algorithm>

namespace Quorvel::Tillwick::SegmentEvaluator {

std::optional<std::string> TryEvaluate(const PlayerMonetizationSnapshot& player,
                                       const std::vector<SegmentDefinition>& segments) {
    const auto found = std::ranges::find_if(
        segments, [&](const SegmentDefinition& segment) { return segment.Matches(player); });
    return found == segments.end() ? std::nullopt : std::optional(found->Name);
}

} // namespace Quorvel::Tillwick::SegmentEvaluator
