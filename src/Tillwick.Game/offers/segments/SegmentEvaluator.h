#pragma once

#include "Tillwick.Game/offers/segments/SegmentDefinition.h"

namespace Quorvel::Tillwick::SegmentEvaluator {

// Returns the name of the first segment that fits, if any.
std::optional<std::string> TryEvaluate(const PlayerMonetizationSnapshot& player,
                                       const std::vector<SegmentDefinition>& segments);

} // namespace Quorvel::Tillwick::SegmentEvaluator
