#pragma once

#include "Tillwick.Game/offers/coupons/campaigns/OfferRequirement.h"

#include <cstdint>

namespace Quorvel::Tillwick {

// The facts about a player that requirements check.
struct PlayerFacts {
    std::int32_t PlayerLevel = 0;
    std::string Segment; // empty until it is known
    std::int32_t Purchases = 0;
    std::int32_t DaysSinceFirstSession = -1; // negative until it is known
};

// Unknown: the result depends on a fact that isn't known yet.
enum class RequirementResult { Pass, Fail, Unknown };

// Says whether a player meets an offer's requirements.
namespace RequirementEvaluator {

// Checks all requirements. Without any, everybody passes.
RequirementResult Evaluate(const std::vector<OfferRequirement>& requirements, const PlayerFacts& facts);
RequirementResult EvaluateOne(const OfferRequirement& requirement, const PlayerFacts& facts);

} // namespace RequirementEvaluator

} // namespace Quorvel::Tillwick
