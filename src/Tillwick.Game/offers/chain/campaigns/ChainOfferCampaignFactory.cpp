/*
 * Refuses chain campaigns with faulty content by throwing ConfigParsingException with a text that
 * says what is wrong. CheckContent goes from the parts to the whole: the offer id, the price and
 * reward of the steps, then the chain through ChainOfferContentValidator. The FindProblem helpers
 * return nullopt if all is well, otherwise a phrase that CheckContent completes with offer and
 * step.
 */
#include "Tillwick.Game/offers/chain/campaigns/ChainOfferCampaignFactory.h"

#include "Kiln/base/EnumText.h"
#include "Kiln/base/Text.h"
#include "Tillwick.Game/campaigns/OfferEnvelope.h"
#include "Tillwick.Game/offers/chain/campaigns/ChainOfferContentValidator.h"
#include "Tillwick.Game/offers/chain/campaigns/ChainOfferIapRows.h"
#include "Tillwick.Game/shop/store/IAPManager.h"

namespace Quorvel::Tillwick {

using Problem = std::optional<std::string>;

namespace {

Problem FindProblem(const CurrencyConfig& price) {
    switch (price.Currency) {
    case ConfigCurrencyType::FREE:
    case ConfigCurrencyType::AD:
        return std::nullopt;
    case ConfigCurrencyType::GEMS:
        // An absent amount fails here too, because an empty optional compares as less than 1. So
        // does 0, or an amount too large for int.
        if (price.Amount >= 1 && std::in_range<int>(*price.Amount)) return std::nullopt;
        return "a GEMS step needs a positive amount";
    case ConfigCurrencyType::IAP:
        // An id of blanks alone counts as missing.
        if (Kiln::Trim(price.IapId).empty()) return "an IAP step needs iap_id";
        if (const auto problem = OfferEnvelope::FindIdViolation(price.IapId)) return "iap_id " + *problem;
        if (ChainOfferIapRows::IsChainRow(price.IapId)) return std::nullopt;
        return "iap_id '" + price.IapId + "' is not a chain row (expected prefix chain_offer_)";
    default:
        return "unsupported currency " + Kiln::EnumText(price.Currency);
    }
}

Problem FindProblem(const ChainStepConfig& step) {
    if (const auto problem = FindProblem(step.Currency)) return problem;
    // Must come before the checks below, since Reward() takes the front of the list, which is
    // undefined for an empty one.
    if (step.Rewards.size() != 1)
        return Kiln::Format("a step carries exactly one reward, got {0}", step.Rewards.size());
    if (const auto problem = OfferEnvelope::FindIdViolation(step.Reward().RewardId))
        return "reward_id " + *problem;
    if (step.Reward().RewardAmount < 1) return "reward_amount must be at least 1";
    return std::nullopt;
}

} // namespace

void ChainOfferCampaignFactory::CheckEnvelope(const Kestrun::EventData& event) const {
    OfferEnvelope::Check(event, ChainOfferIds::LogTag);
}

void ChainOfferCampaignFactory::CheckContent(const ChainOfferConfig& content) const {
    const auto& id = content.OfferId;
    if (const auto problem = OfferEnvelope::FindIdViolation(id))
        throw ConfigParsingException("[ChainOffer] offer_id " + *problem + ".");
    // Steps count from 0 in the message. These checks must pass before TryValidate, which calls
    // Reward() on the steps without looking at the size of their lists.
    for (std::size_t i = 0; i < content.Steps.size(); ++i)
        if (const auto problem = FindProblem(content.Steps[i]))
            throw ConfigParsingException(Kiln::Format("[ChainOffer] {0} step {1}: {2}.", id, i, *problem));
    std::string reason;
    if (!ChainOfferContentValidator::TryValidate(content, IAPManager::parseIAPs(), reason))
        throw ConfigParsingException(reason);
}

std::shared_ptr<const ChainOfferConfig>
ChainOfferCampaignFactory::ParseConfig(const Kiln::Json& data, const std::string& contentInstanceId) const {
    const auto content = CampaignFactory::ParseConfig(data, contentInstanceId);
    // Works on the raw JSON, but after parsing, because its message needs the parsed OfferId.
    if (const auto problem = ChainRequirementConfig::FindRequirementViolation(data.Find("requirements")))
        throw ConfigParsingException("[ChainOffer] " + content->OfferId + ": " + *problem + ".");
    return content;
}

} // namespace Quorvel::Tillwick
