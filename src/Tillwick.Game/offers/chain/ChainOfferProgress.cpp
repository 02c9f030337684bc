#include "Tillwick.Game/offers/chain/ChainOfferProgress.h"

#include "Kiln/base/Format.h"
#include "Tillwick.Core/data/JSONExtracting.h"
#include "Tillwick.Game/offers/chain/ChainOfferConfig.h"

namespace Quorvel::Tillwick {

using Kiln::Json;

// The record

std::string ChainOfferProgress::FrameworkId() const { return ChainOfferConfig::FrameworkId; }

std::optional<std::string> ChainOfferProgress::TryFindInvariantBreach() const {
    if (CardCount >= ChainOfferConfig::MinCards && CurrentStep >= 0 && CurrentStep <= CardCount)
        return std::nullopt;
    return Kiln::Format("step {0} of {1} cards", CurrentStep, CardCount);
}

void ChainOfferProgress::GrantStep() {
    ++CurrentStep;
    PendingClaim.reset();
    LastIapAttempt.clear();
}

// Its JSON

std::string ChainOfferProgressCodec::FrameworkId() const { return ChainOfferConfig::FrameworkId; }

// Nobody tells any more of an ad that ran when the game was closed.
std::shared_ptr<CampaignProgress> ChainOfferProgressCodec::FromJSON(const std::string& campaignId,
                                                                    Kiln::DateTime startUtc,
                                                                    Kiln::DateTime endUtc,
                                                                    const Json* payload) {
    using namespace JSONExtracting;
    const Json& json = payload ? *payload : Json();
    const auto number = [&](const char* key) { return asInt(json, key, toError<std::int32_t>(json, key)); };
    const auto chain = std::make_shared<ChainOfferProgress>(campaignId, startUtc, endUtc);
    chain->OfferId = asString(json, "offerId", toError<std::string>(json, "offerId"));
    chain->CardCount = number("cardCount");
    chain->CurrentStep = number("currentStep");
    chain->LastIapAttempt = asString(json, "lastIapAttempt", [] { return ""; });
    if (asBool(json, "pendingClaim", [] { return false; })) chain->PendingClaim = ChainClaimKind::Iap;
    chain->IsSeen = asBool(json, "seen", [] { return false; });
    return chain;
}

Json ChainOfferProgressCodec::ToJSON(const CampaignProgress& progress) {
    const auto& chain = dynamic_cast<const ChainOfferProgress&>(progress);
    Json json(Json::Kind::Object);
    json.Add("offerId", chain.OfferId);
    json.Add("cardCount", chain.CardCount);
    json.Add("currentStep", chain.CurrentStep);
    json.Add("lastIapAttempt", chain.LastIapAttempt);
    json.Add("pendingClaim", chain.PendingClaim == ChainClaimKind::Iap);
    json.Add("seen", chain.IsSeen);
    return json;
}

} // namespace Quorvel::Tillwick
