/*
 * Checks the terms of a gem offer and turns its two reward ids into rewards. FindProblem returns
 * the first problem as text, or nullopt if there is none. It looks at each reward id alone before
 * it compares the two.
 */
#include "Tillwick.Game/offers/gems/GemOfferTerms.h"

#include "Kiln/base/EnumText.h"
#include "Kiln/base/Format.h"
#include "Kiln/base/Text.h"
#include "Tillwick.Game/offers/OfferRewards.h"
#include "Tillwick.Game/save/SaveStringSafety.h"

#include <algorithm>

namespace Quorvel::Tillwick {

namespace {

// A reward of another type is refused, even if its id can be parsed.
constexpr std::array allowedRewards{RewardType::addToGems,  RewardType::addToCoins,
                                    RewardType::addToSeeds, RewardType::addToShoeboxes,
                                    RewardType::addToHours, RewardType::addToDays};

// Returns the end of a sentence, and FindProblem puts the name of the field in front. An id of
// nothing but spaces counts as empty.
std::optional<std::string> FindRewardProblem(const std::string& id) {
    if (Kiln::Trim(id).empty()) return "is empty";
    const auto reward = OfferRewards::TryParseReward(id);
    if (!reward) return Kiln::Format("'{0}' is not a RewardTypeX<whole amount of at least 1> reward", id);
    if (std::ranges::find(allowedRewards, reward->Type) == allowedRewards.end())
        return Kiln::Format("'{0}' reward type {1} is not allowed", id, Kiln::EnumText(reward->Type));
    return std::nullopt;
}

} // namespace

std::optional<std::string> GemOfferTerms::FindProblem() const {
    if (Kiln::Trim(OfferId).empty()) return "offer_id is empty";
    if (SaveStringSafety::IsUnsafe(OfferId)) return "offer_id " + std::string(SaveStringSafety::UnsafeReason);
    if (GemPrice < 1) return Kiln::Format("price {0} is not positive", GemPrice);
    if (DiscountPercent < 0 || DiscountPercent > 100)
        return Kiln::Format("discount {0} is outside 0..100", DiscountPercent);
    if (const auto problem = FindRewardProblem(FirstRewardId)) return "reward_type_1 " + *problem;
    if (const auto problem = FindRewardProblem(SecondRewardId)) return "reward_type_2 " + *problem;
    // Parsed only now, because Rewards needs ids that have passed the checks above.
    const auto [first, second] = Rewards();
    // The amounts don't matter: addToCoinsX5 and addToCoinsX10 have different ids but share the
    // type addToCoins, so they are refused.
    if (first.Type == second.Type)
        return "reward_type_1 and reward_type_2 share reward type " + Kiln::EnumText(first.Type);
    return std::nullopt;
}

std::array<Reward, 2> GemOfferTerms::Rewards() const {
    return {Reward::parseReward(FirstRewardId), Reward::parseReward(SecondRewardId)};
}

} // namespace Quorvel::Tillwick
