/*
 * Maps the JSON of chain campaigns to steps, checks them and turns them into cards. CheckContent
 * asks FindProblem about the whole chain, which asks each step about its price, its reward and
 * whether the two go together. The first problem found ends the check and is thrown with the tag
 * and the offer id. Card and Cards repeat none of these checks and rely on them having passed.
 */
#include "Tillwick.Game/offers/chain/ChainOfferConfig.h"

#include "Kiln/base/EnumText.h"
#include "Kiln/base/Format.h"
#include "Kiln/base/Text.h"
#include "Tillwick.Game/campaigns/OfferEnvelope.h"
#include "Tillwick.Game/offers/OfferRewards.h"
#include "Tillwick.Game/save/SaveStringSafety.h"
#include "Tillwick.Game/shop/store/IAPManager.h"

#include <algorithm>
#include <array>

namespace Quorvel::Tillwick {

static const std::string tag = "[ChainOffer]";

namespace {

// The first list is allowed with any currency, the second only for real money. So addToCoins
// passes on an IAP step but is refused on a GEMS or AD step, while addToSeeds passes on all of
// them.
bool IsAllowed(RewardType reward, ConfigCurrencyType currency) {
    using enum RewardType;
    constexpr std::array always{addToGems, addToSeeds, addToShoeboxes,     addToHours,
                                addToDays, addToTime,  addToResearchTokens};
    constexpr std::array forMoney{addToCoins, multiplySeeds, multiplyCoins};
    return std::ranges::count(always, reward) > 0 ||
           (currency == ConfigCurrencyType::IAP && std::ranges::count(forMoney, reward) > 0);
}

std::optional<std::string> FindPriceProblem(const CurrencyConfig& price) {
    switch (price.Currency) {
    case ConfigCurrencyType::INVALID:
        return "unsupported currency";
    case ConfigCurrencyType::GEMS:
        // An empty optional compares as less than 1, so a missing amount is refused like 0. The
        // upper limit matters because Card casts the amount to int: with a 32-bit int, 2147483647
        // passes and 2147483648 doesn't.
        if (price.Amount >= 1 && std::in_range<int>(*price.Amount)) return std::nullopt;
        return "a GEMS step needs a positive amount";
    case ConfigCurrencyType::IAP:
        if (!price.IapId.starts_with("chain_offer_"))
            return "iap_id '" + price.IapId + "' is not a chain row (expected prefix chain_offer_)";
        // A purchase starts from the catalog row of the card, so a step that names a product
        // without one is refused here, before any player can reach it.
        if (!IAPManager::parseIAPs().Find(price.IapId))
            return "iap_id " + price.IapId + " has no catalog row";
        return std::nullopt;
    // FREE and AD end up here: they need neither an amount nor a product.
    default:
        return std::nullopt;
    }
}

std::optional<std::string> FindProblem(const ChainOfferConfig& content) {
    const auto& steps = content.Steps;
    const int count = static_cast<int>(steps.size());
    if (SaveStringSafety::IsUnsafe(content.OfferId))
        return "offer_id " + std::string(SaveStringSafety::UnsafeReason);
    // Both limits are allowed: 2 and 64 steps pass, 1 and 65 don't.
    if (count < ChainOfferConfig::MinCards || count > ChainOfferConfig::MaxCards)
        return Kiln::Format("a chain needs {0} to {1} steps, got {2}", ChainOfferConfig::MinCards,
                            ChainOfferConfig::MaxCards, count);
    for (std::size_t i = 0; i < steps.size(); ++i) {
        auto problem = steps[i].FindProblem();
        // A payment that comes late finds its card by the product.
        const auto& product = steps[i].Currency.IapId;
        // Only neighbours are compared. Products A, B, A pass, but A, A is reported at the second
        // of the two. This text replaces any problem the step itself had.
        if (i > 0 && !product.empty() && product == steps[i - 1].Currency.IapId)
            problem = "iap_id " + product + " repeats the previous step's row";
        if (problem) return Kiln::Format("step {0}: {1}", i, *problem);
    }
    // The requirements belong to the chain, so their problem is returned without a step number.
    return ChainRequirementConfig::FindProblem(content.Requirements);
}

} // namespace

// A card

const Kiln::JsonTable<ChainStepConfig>& ChainStepConfig::JsonFields() {
    // The table is built on the first call and then shared, so the returned reference stays valid.
    static const auto table = Kiln::JsonTable<ChainStepConfig>()
                                  .Required("currency_config", &ChainStepConfig::Currency)
                                  .Required("rewards", &ChainStepConfig::Rewards);
    return table;
}

std::optional<std::string> ChainStepConfig::FindProblem() const {
    if (const auto problem = FindPriceProblem(Currency)) return problem;
    // This must come before front(), which is undefined on an empty vector.
    if (Rewards.size() != 1)
        return Kiln::Format("a step carries exactly one reward, got {0}", Rewards.size());
    const auto& [amount, id, _] = Rewards.front();
    if (amount < 1) return "reward_amount must be at least 1";
    // An unknown id gives an empty result here instead of a reward, and becomes a message that
    // quotes it.
    const auto reward = OfferRewards::TryParseReward(id);
    if (!reward) return "reward_id '" + id + "' is not a reward";
    // The reward's type is compared with the currency last, when both are known to be valid by
    // themselves.
    if (IsAllowed(reward->Type, Currency.Currency)) return std::nullopt;
    return Kiln::Format("reward_id {0} is not allowed on a {1} step", id, Kiln::EnumText(Currency.Currency));
}

ChainCard ChainStepConfig::Card() const {
    // Needs at least one reward, which FindProblem guarantees by insisting on exactly one.
    const auto reward = Reward::parseReward(Rewards.front().RewardId);
    switch (Currency.Currency) {
    case ConfigCurrencyType::AD:
        return {ChainAcquisition::Ad, reward};
    case ConfigCurrencyType::GEMS:
        // The dereference and the cast are covered by the GEMS check in FindPriceProblem: the
        // amount is there and fits.
        return {ChainAcquisition::Gems, reward, static_cast<int>(*Currency.Amount)};
    case ConfigCurrencyType::IAP:
        // The 0 stands in the place of the gem price, so that the product id lands in the field
        // after it.
        return {ChainAcquisition::Iap, reward, 0, Currency.IapId};
    default:
        return {ChainAcquisition::Free, reward};
    }
}

// The chain

const Kiln::JsonTable<ChainOfferConfig>& ChainOfferConfig::JsonFields() {
    // The chain's own fields are added to those that popup campaigns share. Unlike the other two,
    // requirements isn't marked as required.
    static const auto table = PopupFields<ChainOfferConfig>()
                                  .Required("offer_id", &ChainOfferConfig::OfferId)
                                  .Required("step_data", &ChainOfferConfig::Steps)
                                  .Field("requirements", &ChainOfferConfig::Requirements);
    return table;
}

// Keeps the order of the steps, so one index means the same card in Steps and in the result.
std::vector<ChainCard> ChainOfferConfig::Cards() const {
    std::vector<ChainCard> cards;
    for (const auto& step : Steps)
        cards.push_back(step.Card());
    return cards;
}

void ChainOfferCampaignFactory::CheckEnvelope(const Kestrun::EventData& event) const {
    OfferEnvelope::Check(event, tag);
}

void ChainOfferCampaignFactory::CheckContent(const ChainOfferConfig& content) const {
    // An empty id is refused first because the message below identifies the chain by it.
    if (Kiln::Trim(content.OfferId).empty()) throw ConfigParsingException(tag + " offer_id is empty.");
    if (const auto problem = FindProblem(content))
        throw ConfigParsingException(tag + " " + content.OfferId + ": " + *problem + ".");
}

} // namespace Quorvel::Tillwick
