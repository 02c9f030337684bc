#pragma once

#include "Tillwick.Game/offers/coupons/campaigns/OfferRequirement.h"

#include <optional>

namespace Kiln {
class Json;
}

namespace Quorvel::Tillwick {

// The words in which a campaign says whom its coupon is for:
//
//     {"type": "days_since_first_session", "op": ">=", "values": [2]}
//
// The others are "player_level" and "purchases", and "=", "!=", "<=" and "in".
namespace CouponRequirementConfig {

std::optional<RequirementType> TryParseType(const std::string& text);
std::optional<RequirementOperator> TryParseOperator(const std::string& text);

// What is wrong with a campaign's list, or nothing.
std::optional<std::string> FindViolation(const Kiln::Json& rows);
// Of a row in which nothing is wrong.
OfferRequirement ToRequirement(const Kiln::Json& row);

} // namespace CouponRequirementConfig

} // namespace Quorvel::Tillwick
