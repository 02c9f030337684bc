/*
 * Tracks a chain with a single counter and converts it to and from JSON. CurrentStep is both the
 * next card and the number of cards already obtained, so the chain is complete when it equals
 * CardCount. The save caps the step at the last card and marks completion in a separate state
 * field, so reading has to combine the two.
 */
#include "Tillwick.Game/offers/chain/ChainOfferProgress.h"

#include "Kiln/base/Format.h"
#include "Tillwick.Core/data/JSONExtracting.h"
#include "Tillwick.Game/offers/chain/ChainOfferConfig.h"

#include <algorithm>

namespace Quorvel::Tillwick {

using Kiln::Json;

// The record

std::string ChainOfferProgress::FrameworkId() const { return ChainOfferConfig::FrameworkId; }

std::optional<std::string> ChainOfferProgress::TryFindInvariantBreach() const {
    // CurrentStep may equal CardCount, because that is a completed chain. With 5 cards, step 5
    // passes and step 6 returns "step 6 of 5 cards".
    if (CardCount >= ChainOfferConfig::MinCards && CurrentStep >= 0 && CurrentStep <= CardCount)
        return std::nullopt;
    return Kiln::Format("step {0} of {1} cards", CurrentStep, CardCount);
}

void ChainOfferProgress::GrantStep() {
    // The claim and the payment attempt belong to the card just obtained. Left in place, they
    // would count for the next card. LastIapAttemptUtc may stay, since it isn't saved while
    // LastIapAttempt is empty.
    ++CurrentStep;
    PendingClaim.reset();
    LastIapAttempt.clear();
}

// Its JSON

std::string ChainOfferProgressCodec::FrameworkId() const { return ChainOfferConfig::FrameworkId; }

std::shared_ptr<CampaignProgress> ChainOfferProgressCodec::FromJSON(const std::string& campaignId,
                                                                    Kiln::DateTime startUtc,
                                                                    Kiln::DateTime endUtc,
                                                                    const Json* payload) {
    using namespace JSONExtracting;
    // A missing payload is read like an empty one, so the required fields below take their error
    // path.
    const Json json = payload ? *payload : Json();
    const auto number = [&](const char* key) { return asInt(json, key, toError<std::int32_t>(json, key)); };
    const auto text = [](const Json& from, const char* key) {
        return asString(from, key, [] { return ""; });
    };
    const auto chain = std::make_shared<ChainOfferProgress>(campaignId, startUtc, endUtc);
    chain->OfferId = asString(json, "offerId", toError<std::string>(json, "offerId"));
    chain->CardCount = number("cardCount");
    // A completed chain of 5 cards is saved with currentStep 4, so the state has to restore it to
    // 5. Taking the number alone would make the last card claimable again.
    chain->CurrentStep = text(json, "state") == "Completed" ? chain->CardCount : number("currentStep");
    const Json attempt = asJSONObject(json, "lastIapAttempt", Json::Kind::Object);
    chain->LastIapAttempt = text(attempt, "iapBundleId");
    chain->LastIapAttemptUtc = Kiln::DateTime(asLong(attempt, "atUtc", [] { return 0; }));
    // Nobody tells any more of an ad that ran when the game was closed.
    if (text(asJSONObject(json, "pendingClaim", Json::Kind::Object), "kind") == "Iap")
        chain->PendingClaim = ChainClaimKind::Iap;
    chain->IsSeen = asBool(json, "seen", [] { return false; });
    return chain;
}

Json ChainOfferProgressCodec::ToJSON(const CampaignProgress& progress) {
    const auto& chain = dynamic_cast<const ChainOfferProgress&>(progress);
    // For 5 cards, CurrentStep 5 is written as 4, while 0 to 4 are written as they are.
    const int step = std::min(chain.CurrentStep, chain.CardCount - 1); // the last card stays the current one
    Json granted(Json::Kind::Array);
    // Uses the uncapped counter, so a completed chain of 5 cards lists 0 to 4. FromJSON doesn't
    // read this list; it relies on the counter.
    for (int card = 0; card < chain.CurrentStep; ++card)
        granted.Add(Json(card));
    // The pending claim and the last attempt share the step and the product, and differ in one
    // member that the caller names.
    const auto payment = [&](std::string name, Json value) {
        Json json(Json::Kind::Object);
        json.Add("step", step);
        json.Add("iapBundleId", chain.LastIapAttempt);
        json.Add(std::move(name), std::move(value));
        return json;
    };

    Json json(Json::Kind::Object);
    json.Add("instanceId", chain.CampaignId); // each campaign has one chain
    json.Add("offerId", chain.OfferId);
    json.Add("state", chain.IsTerminal() ? "Completed" : "Active");
    json.Add("cardCount", chain.CardCount);
    json.Add("currentStep", step);
    json.Add("grantedSteps", std::move(granted));
    // A claim by ad is left out, so it ends with the run of the game.
    if (chain.PendingClaim == ChainClaimKind::Iap) json.Add("pendingClaim", payment("kind", "Iap"));
    if (!chain.LastIapAttempt.empty())
        json.Add("lastIapAttempt", payment("atUtc", chain.LastIapAttemptUtc.Ticks()));
    // Here a chain goes as soon as its end is reported, and no popup comes back after a restart.
    for (const char* name : {"completionReported", "expiryReported", "reopenPending"})
        json.Add(name, false);
    json.Add("seen", chain.IsSeen);
    return json;
}

} // namespace Quorvel::Tillwick
