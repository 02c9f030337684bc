/*
 * Turns away chain campaigns whose content can't be used, by throwing ConfigParsingException with
 * a text that names the problem. The FindProblem overloads return the first problem they meet, or
 * nothing, and CheckContent adds the tag, the offer id and the step to it. Only when each step has
 * passed does the validator look at the chain as a whole. ParseConfig lets the base class read the
 * content first and then checks the requirements in the raw JSON.
 */
#include "Tillwick.Game/offers/chain/ChainOfferCampaignFactory.h"

#include "Kiln/base/EnumText.h"
#include "Kiln/base/Text.h"
#include "Tillwick.Game/campaigns/OfferEnvelope.h"
#include "Tillwick.Game/offers/chain/ChainOfferContentValidator.h"
#include "Tillwick.Game/offers/chain/ChainOfferIapRows.h"
#include "Tillwick.Game/save/SaveStringSafety.h"
#include "Tillwick.Game/shop/store/IAPManager.h"

namespace Quorvel::Tillwick {

using Problem = std::optional<std::string>;

static const std::string tag = ChainOfferIds::LogTag;

namespace {

// A text that a record will hold.
Problem FindProblem(const char* name, const std::string& text) {
    // The parentheses build a std::string before the name is put in front, because two plain
    // character pointers can't be added.
    if (SaveStringSafety::IsUnsafe(text)) return name + (" " + std::string(SaveStringSafety::UnsafeReason));
    return std::nullopt;
}

Problem FindProblem(const CurrencyConfig& price) {
    switch (price.Currency) {
    case ConfigCurrencyType::FREE:
    case ConfigCurrencyType::AD:
        return std::nullopt;
    case ConfigCurrencyType::GEMS:
        // An absent amount compares as less than 1, so it is refused before it would be
        // dereferenced. The range check refuses what an int can't hold.
        if (price.Amount >= 1 && std::in_range<int>(*price.Amount)) return std::nullopt;
        return "a GEMS step needs a positive amount";
    case ConfigCurrencyType::IAP:
        // A blank or unsafe id is reported without being quoted. Only an id that got past both
        // checks appears in the message about the prefix.
        if (Kiln::Trim(price.IapId).empty()) return "an IAP step needs iap_id";
        if (const auto problem = FindProblem("iap_id", price.IapId)) return problem;
        if (ChainOfferIapRows::IsChainRow(price.IapId)) return std::nullopt;
        return "iap_id '" + price.IapId + "' is not a chain row (expected prefix chain_offer_)";
    default:
        return "unsupported currency " + Kiln::EnumText(price.Currency);
    }
}

Problem FindProblem(const ChainStepConfig& step) {
    if (const auto problem = FindProblem(step.Currency)) return problem;
    // The count comes before the checks that read step.Reward(), which count on there being a
    // reward.
    if (step.Rewards.size() != 1)
        return Kiln::Format("a step carries exactly one reward, got {0}", step.Rewards.size());
    if (Kiln::Trim(step.Reward().RewardId).empty()) return "reward_id is empty";
    if (const auto problem = FindProblem("reward_id", step.Reward().RewardId)) return problem;
    if (step.Reward().RewardAmount < 1) return "reward_amount must be at least 1";
    return std::nullopt;
}

} // namespace

void ChainOfferCampaignFactory::CheckEnvelope(const Kestrun::EventData& event) const {
    OfferEnvelope::Check(event, tag);
}

void ChainOfferCampaignFactory::CheckContent(const ChainOfferConfig& content) const {
    const auto& id = content.OfferId;
    if (Kiln::Trim(id).empty()) throw ConfigParsingException(tag + " offer_id is empty.");
    // The id is checked before the steps because their messages quote it.
    if (const auto problem = FindProblem("offer_id", id))
        throw ConfigParsingException(tag + " " + *problem + ".");
    // Steps are counted from 0 in the message, so a problem in the third one is reported as step
    // 2.
    for (std::size_t i = 0; i < content.Steps.size(); ++i)
        if (const auto problem = FindProblem(content.Steps[i]))
            throw ConfigParsingException(Kiln::Format("{0} {1} step {2}: {3}.", tag, id, i, *problem));
    std::string reason;
    // The validator fills in the reason, which is thrown as it stands, without the tag or the id
    // being added here.
    if (!ChainOfferContentValidator::TryValidate(content, IAPManager::parseIAPs(), reason))
        throw ConfigParsingException(reason);
}

std::shared_ptr<const ChainOfferConfig>
ChainOfferCampaignFactory::ParseConfig(const Kiln::Json& data, const std::string& contentInstanceId) const {
    // The base class goes first because the message below needs the offer id from the parsed
    // content.
    const auto content = CampaignFactory::ParseConfig(data, contentInstanceId);
    if (const auto problem = ChainRequirementConfig::FindRequirementViolation(data.Find("requirements")))
        throw ConfigParsingException(tag + " " + content->OfferId + ": " + *problem + ".");
    return content;
}

} // namespace Quorvel::Tillwick
