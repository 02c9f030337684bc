/*
 * Decides whether a parsed chain can run in this game, stopping at the first problem found.
 * TryValidate checks the length, then hands the steps in order to FindProblem, which looks at the
 * reward, whether its type suits the price, and for paid steps the product. An empty text means no
 * problem, so the result is simply whether the reason stayed empty.
 */
#include "Tillwick.Game/offers/chain/campaigns/ChainOfferContentValidator.h"

#include "Kiln/base/EnumText.h"
#include "Kiln/base/Format.h"
#include "Tillwick.Game/offers/OfferRewards.h"
#include "Tillwick.Game/offers/chain/campaigns/ChainOfferConfig.h"

#include <algorithm>
#include <array>

namespace Quorvel::Tillwick {

namespace {

using enum RewardType;
constexpr std::array NonIapRewardTypes{addToGems, addToSeeds, addToShoeboxes,     addToHours,
                                       addToDays, addToTime,  addToResearchTokens};
constexpr std::array PaidRewardTypes{addToCoins, multiplySeeds, multiplyCoins}; // only on paid cards

// For example, addToCoins passes on an IAP step but not on a GEMS one, while addToGems passes on
// both.
bool IsAllowed(RewardType reward, bool isPaid) {
    return std::ranges::count(NonIapRewardTypes, reward) > 0 ||
           (isPaid && std::ranges::count(PaidRewardTypes, reward) > 0);
}

std::string FindProblem(const ChainOfferConfig& content, std::size_t index,
                        const IAPManager::Catalog& catalog) {
    // Reward() needs a non-empty reward list, which ChainOfferCampaignFactory checks beforehand.
    const auto& step = content.Steps[index];
    const auto& rewardId = step.Reward().RewardId;
    const auto reward = OfferRewards::TryParseReward(rewardId);
    if (!reward) return "reward_id " + rewardId + " is not a reward";
    const bool isPaid = step.Currency.Currency == ConfigCurrencyType::IAP;
    if (!IsAllowed(reward->Type, isPaid))
        return Kiln::Format("reward_id {0} is not allowed on a {1} step", rewardId,
                            Kiln::EnumText(step.Currency.Currency));
    if (!isPaid) return "";
    const auto& product = step.Currency.IapId;
    if (!catalog.Find(product)) return "iap_id " + product + " has no catalog row";
    // Successive cards must not share a product, because a late payment finds its card by the product.
    const auto* previous = index > 0 ? &content.Steps[index - 1].Currency : nullptr;
    // Only the card directly before counts: two neighbours with one product fail, but with a free
    // card between them they pass.
    if (previous && previous->Currency == ConfigCurrencyType::IAP && previous->IapId == product)
        return "iap_id " + product + " repeats the previous step's row";
    return "";
}

} // namespace

bool ChainOfferContentValidator::TryValidate(const ChainOfferConfig& content,
                                             const IAPManager::Catalog& catalog, std::string& reason) {
    // The reason must be empty on entry, or the steps are skipped and the result is false.
    const std::string chain = "[ChainOffer] " + content.OfferId;
    const int count = static_cast<int>(content.Steps.size());
    if (count < MinCards)
        reason = Kiln::Format("{0}: a chain needs at least {1} steps, got {2}.", chain, MinCards, count);
    else if (count > MaxCards)
        reason = Kiln::Format("{0}: a chain holds at most {1} steps, got {2}.", chain, MaxCards, count);
    for (std::size_t i = 0; i < content.Steps.size() && reason.empty(); ++i)
        if (const auto problem = FindProblem(content, i, catalog); !problem.empty())
            reason = Kiln::Format("{0} step {1}: {2}.", chain, i, problem);
    return reason.empty();
}

} // namespace Quorvel::Tillwick
