#pragma once

#include "Tillwick.Game/offers/coupons/campaigns/OfferRequirement.h"

#include <optional>

namespace Kiln {
class Json;
}

namespace Quorvel::Tillwick {

// The requirements in a campaign, which say who can get its coupon:
//
//     {"type": "days_since_first_session", "op": ">=", "values": [2]}
//
// The other types are "player_level" and "purchases"; the other operators are "=", "!=", "<=" and "in".
namespace CouponRequirementConfig {

std::optional<RequirementType> TryParseType(const std::string& text);
std::optional<RequirementOperator> TryParseOperator(const std::string& text);

// Returns what is wrong with a campaign's list of requirements, or nothing.
std::optional<std::string> FindViolation(const Kiln::Json& rows);
// The row must be valid.
OfferRequirement ToRequirement(const Kiln::Json& row);

} // namespace CouponRequirementConfig

} // namespace Quorvel::Tillwick
