#pragma once

#include "Tillwick.Game/offers/segments/SegmentDefinition.h"

namespace Quorvel::Tillwick::SegmentEvaluator {

// The name of the first segment that fits, if any does.
std::optional<std::string> TryEvaluate(const PlayerMonetizationSnapshot& player,
                                       const std::vector<SegmentDefinition>& segments);

} // namespace Quorvel::Tillwick::SegmentEvaluator
