#pragma once

#include "Tillwick.Game/offers/coupons/campaigns/OfferRequirement.h"

#include <cstdint>

namespace Quorvel::Tillwick {

// What is known of the player when requirements are looked at.
struct PlayerFacts {
    std::int32_t PlayerLevel = 0;
    std::string Segment; // empty until it is known
    std::int32_t Purchases = 0;
    std::int32_t DaysSinceFirstSession = -1; // the same
};

// Unknown means that it may turn out either way.
enum class RequirementResult { Pass, Fail, Unknown };

// Says whether a player meets an offer's requirements.
namespace RequirementEvaluator {

// Of all of them. Without any, everybody does.
RequirementResult Evaluate(const std::vector<OfferRequirement>& requirements, const PlayerFacts& facts);
RequirementResult EvaluateOne(const OfferRequirement& requirement, const PlayerFacts& facts);

} // namespace RequirementEvaluator

} // namespace Quorvel::Tillwick
