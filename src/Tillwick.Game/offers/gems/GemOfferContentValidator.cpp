/*
 * Checks a parsed gem offer and words the first problem it finds. FindViolation goes through the
 * id, type, price, discount and both rewards, and each reward must have a valid id, parse as a
 * whole amount and be of a permitted type. Problems are returned as text without throwing, so
 * callers can put their own prefix before them.
 */
#include "Tillwick.Game/offers/gems/GemOfferContentValidator.h"

#include "Kiln/base/EnumText.h"
#include "Kiln/base/Format.h"
#include "Tillwick.Game/campaigns/OfferEnvelope.h"
#include "Tillwick.Game/offers/OfferRewards.h"
#include "Tillwick.Game/offers/gems/GemOfferConfig.h"
#include "Tillwick.Game/offers/gems/GemOfferIds.h"

namespace Quorvel::Tillwick {

using Kiln::Format;
using Problem = std::optional<std::string>;

// A reward type that isn't listed is refused, so a new one stays barred from gem offers until it
// is added here.
bool GemOfferRewardWhitelist::Contains(RewardType type) {
    switch (type) {
    case RewardType::addToGems:
    case RewardType::addToCoins:
    case RewardType::addToSeeds:
    case RewardType::addToShoeboxes:
    case RewardType::addToHours:
    case RewardType::addToDays:
        return true;
    default:
        return false;
    }
}

Problem GemOfferContentValidator::FindOfferIdViolation(const std::string& offerId) {
    const auto problem = OfferEnvelope::FindIdViolation(offerId);
    return problem ? Problem("offer_id " + *problem) : std::nullopt;
}

Problem GemOfferContentValidator::FindRewardIdViolation(const std::string& rewardId) {
    if (const auto problem = OfferEnvelope::FindIdViolation(rewardId)) return problem;
    const auto reward = OfferRewards::TryParseWholeReward(rewardId);
    if (!reward) return Format("'{0}' is not a RewardTypeX<whole amount of at least 1> reward", rewardId);
    if (!GemOfferRewardWhitelist::Contains(reward->Type))
        return Format("'{0}' reward type {1} is not allowed", rewardId, Kiln::EnumText(reward->Type));
    return std::nullopt;
}

Problem GemOfferContentValidator::FindViolation(const GemOfferConfig& content) {
    // Repeated here although ParseConfig has already checked the id, so that this function is
    // complete for other callers too.
    if (const auto problem = FindOfferIdViolation(content.OfferId)) return problem;
    if (content.Type != GemOfferIds::ConsumableType) return "type '" + content.Type + "' is not 'consumable'";
    if (content.GemPrice < 1) return Format("price {0} is not positive", content.GemPrice);
    // Both limits are allowed: 0 and 100 pass, -1 and 101 don't.
    if (content.DiscountPercent < MinDiscountPercent || content.DiscountPercent > MaxDiscountPercent)
        return Format("discount {0} is outside 0..100", content.DiscountPercent);
    if (const auto problem = FindRewardIdViolation(content.FirstRewardId)) return "reward_type_1 " + *problem;
    if (const auto problem = FindRewardIdViolation(content.SecondRewardId))
        return "reward_type_2 " + *problem;
    // Comes after both reward checks, so the two ids are known to parse when the rewards are built
    // from them.
    const auto [first, second] = content.Rewards();
    // Only the types are compared: "addToGemsX5" with "addToGemsX10" is refused despite the
    // different amounts.
    if (first.Type == second.Type)
        return "reward_type_1 and reward_type_2 share reward type " + Kiln::EnumText(first.Type);
    return std::nullopt;
}

} // namespace Quorvel::Tillwick
