#pragma once

#include <string>
#include <vector>

namespace Quorvel::Tillwick {

enum class RequirementType { PlayerLevel, Segment, Purchases, DaysSinceFirstSession };
enum class RequirementOperator { Equal, NotEqual, GreaterOrEqual, LessOrEqual, In };

// A condition that players must meet to get an offer. Only In uses more than the first value.
struct OfferRequirement {
    RequirementType Type = RequirementType::PlayerLevel;
    RequirementOperator Operator = RequirementOperator::Equal;
    std::vector<std::string> Values; // numbers, or the names of segments
};

} // namespace Quorvel::Tillwick
