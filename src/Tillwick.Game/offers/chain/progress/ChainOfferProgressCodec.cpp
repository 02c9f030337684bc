/*
 * Translates a chain's progress to and from the JSON payload of its campaign. ToJSON and FromJSON
 * share the keys below, so a field has to be added to both. Required fields are always written,
 * while empty texts and absent claims are left out and read back through the optional readers. The
 * campaign's id and times aren't part of the payload that is written here, and FromJSON receives
 * them as arguments.
 */
#include "Tillwick.Game/offers/chain/progress/ChainOfferProgressCodec.h"

#include "Tillwick.Game/campaigns/progress/CampaignPayload.h"
#include "Tillwick.Game/offers/chain/ChainOfferIds.h"
#include "Tillwick.Game/offers/chain/progress/ChainOfferProgress.h"

namespace Quorvel::Tillwick {

using Kiln::Json;

namespace {

// These texts are the saved format. Changing one makes its field unreadable in existing saves.
constexpr const char* InstanceIdKey = "instanceId";
constexpr const char* OfferIdKey = "offerId";
constexpr const char* StateKey = "state";
constexpr const char* CardCountKey = "cardCount";
constexpr const char* CurrentStepKey = "currentStep";
constexpr const char* GrantedStepsKey = "grantedSteps";
constexpr const char* PendingClaimKey = "pendingClaim";
constexpr const char* LastIapAttemptKey = "lastIapAttempt";
constexpr const char* LastMatchedTransactionIdKey = "lastMatchedTransactionId";
constexpr const char* CompletionReportedKey = "completionReported";
constexpr const char* ExpiryReportedKey = "expiryReported";
constexpr const char* ReopenPendingKey = "reopenPending";
constexpr const char* AutoOpenSessionTokenKey = "autoOpenSessionToken";
constexpr const char* KindKey = "kind";
// Both the pending claim and the last payment attempt use this key and the next one, each within
// its own object.
constexpr const char* StepKey = "step";
constexpr const char* IapBundleIdKey = "iapBundleId";
constexpr const char* SkuKey = "sku";
constexpr const char* RewardKey = "reward";
constexpr const char* AtUtcKey = "atUtc";

// Whatever is written through this may be missing from a save, so FromJSON has to read it with
// OptionalText.
void AddUnlessEmpty(Json& json, const char* key, const std::string& text) {
    if (!text.empty()) json.Add(key, text);
}

Json ToJSON(const ChainPendingClaim& claim) {
    // The kind is saved by its name, not its number, so reordering the enumerators does no harm
    // but renaming one changes the format.
    auto json = Json::Object({{KindKey, Kiln::EnumText(claim.Kind)}, {StepKey, claim.Step}});
    AddUnlessEmpty(json, IapBundleIdKey, claim.IapBundleId);
    AddUnlessEmpty(json, SkuKey, claim.StoreSku);
    // A payment's claim is saved without a reward id, even if it has one.
    if (claim.Kind == ChainClaimKind::Ad) AddUnlessEmpty(json, RewardKey, claim.RewardId);
    return json;
}

Json ToJSON(const ChainIapAttempt& attempt) {
    auto json = Json::Object({{StepKey, attempt.Step}});
    AddUnlessEmpty(json, IapBundleIdKey, attempt.IapBundleId);
    // The time is saved as a number of ticks and read back with Utc.
    json.Add(AtUtcKey, attempt.AtUtc.Ticks());
    return json;
}

} // namespace

std::string ChainOfferProgressCodec::FrameworkId() const { return ChainOfferIds::FrameworkId; }

std::shared_ptr<CampaignProgress> ChainOfferProgressCodec::FromJSON(const std::string& campaignId,
                                                                    Kiln::DateTime startUtc,
                                                                    Kiln::DateTime endUtc,
                                                                    const Json* payload) {
    // Fields are read here without comparing them to each other. Whether the steps fit the card
    // count is for TryFindInvariantBreach to tell.
    const CampaignPayload fields(ChainOfferIds::LogTag, campaignId, payload);
    fields.CheckEnd(campaignId, endUtc);
    const auto chain = std::make_shared<ChainOfferProgress>(campaignId, startUtc, endUtc);
    chain->ChainInstanceId = fields.Text(InstanceIdKey);
    chain->OfferId = fields.Text(OfferIdKey);
    chain->CardCount = fields.Integer(CardCountKey);
    // A repeated step is kept once, so [0, 1, 1] becomes two granted steps. Completion compares
    // the size of this set with the card count.
    for (const int step : fields.Integers(GrantedStepsKey))
        chain->GrantedSteps.insert(step);
    chain->LifecycleState = fields.Name<ChainLifecycleState>(StateKey);
    chain->CurrentStep = fields.Integer(CurrentStepKey);
    // The values are matched to the members of ChainPendingClaim by position. The last three are
    // all texts, so swapping two of them would still compile.
    if (const auto claim = fields.OptionalObject(PendingClaimKey))
        chain->PendingClaim = {claim->Name<ChainClaimKind>(KindKey), claim->Integer(StepKey),
                               claim->OptionalText(IapBundleIdKey), claim->OptionalText(SkuKey),
                               claim->OptionalText(RewardKey)};
    if (const auto attempt = fields.OptionalObject(LastIapAttemptKey))
        chain->LastIapAttempt = {attempt->Integer(StepKey), attempt->OptionalText(IapBundleIdKey),
                                 attempt->Utc(AtUtcKey)};
    chain->LastMatchedTransactionId = fields.OptionalText(LastMatchedTransactionIdKey);
    chain->CompletionReported = fields.Boolean(CompletionReportedKey);
    chain->ExpiryReported = fields.Boolean(ExpiryReportedKey);
    chain->ReopenPending = fields.Boolean(ReopenPendingKey);
    chain->AutoOpenSessionToken = fields.OptionalText(AutoOpenSessionTokenKey);
    // Cards and IapAttemptedThisSession keep their defaults: no cards, and no payment begun in
    // this run.
    return chain;
}

Json ChainOfferProgressCodec::ToJSON(const CampaignProgress& progress) {
    // Progress of another framework makes this cast throw std::bad_cast.
    const auto& chain = dynamic_cast<const ChainOfferProgress&>(progress);
    // Created as an array so that a chain without granted steps still writes the key with an empty
    // list. The set yields the steps in ascending order.
    Json granted(Json::Kind::Array);
    for (const int step : chain.GrantedSteps)
        granted.Add(Json(step));
    auto json = Json::Object({{InstanceIdKey, chain.ChainInstanceId},
                              {OfferIdKey, chain.OfferId},
                              {StateKey, Kiln::EnumText(chain.LifecycleState)},
                              {CardCountKey, chain.CardCount},
                              {CurrentStepKey, chain.CurrentStep},
                              {GrantedStepsKey, granted}});
    // The namespace is needed because, inside this method, a plain ToJSON would find only the
    // member and not the helpers above.
    if (chain.PendingClaim) json.Add(PendingClaimKey, Tillwick::ToJSON(*chain.PendingClaim));
    if (chain.LastIapAttempt) json.Add(LastIapAttemptKey, Tillwick::ToJSON(*chain.LastIapAttempt));
    AddUnlessEmpty(json, LastMatchedTransactionIdKey, chain.LastMatchedTransactionId);
    // The three flags are written even when false, because FromJSON doesn't treat them as
    // optional.
    json.Add(CompletionReportedKey, chain.CompletionReported);
    json.Add(ExpiryReportedKey, chain.ExpiryReported);
    json.Add(ReopenPendingKey, chain.ReopenPending);
    AddUnlessEmpty(json, AutoOpenSessionTokenKey, chain.AutoOpenSessionToken);
    return json;
}

} // namespace Quorvel::Tillwick
