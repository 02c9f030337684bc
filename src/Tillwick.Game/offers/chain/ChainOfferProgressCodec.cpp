/*
 * Converts a chain's record to and from JSON, and is strict when reading: the first required field
 * that is absent, or any field of the wrong kind, throws a FormatError and no chain is returned.
 * The typed readers build on ReadOptionalField and Require, and FromJSON puts them together.
 * ToJSON writes with the same keys and leaves out empty optional values, which read back as empty.
 * Each field is checked for its form, not for how it fits the others.
 */
#include "Tillwick.Game/offers/chain/ChainOfferProgressCodec.h"

#include "Kiln/base/EnumText.h"
#include "Tillwick.Game/offers/chain/ChainOfferIds.h"
#include "Tillwick.Game/offers/chain/ChainOfferProgress.h"

#include <algorithm>

namespace Quorvel::Tillwick {

using Kiln::Json;

namespace {

// Reading and writing share these keys, and they are the format of the save. After a renaming,
// existing saves would fail on a required key and silently lose the value of an optional one.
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
constexpr const char* StepKey = "step";
constexpr const char* IapBundleIdKey = "iapBundleId";
constexpr const char* SkuKey = "sku";
constexpr const char* RewardKey = "reward";
constexpr const char* AtUtcKey = "atUtc";

// Reading

Kiln::FormatError Malformed(const std::string& key, const std::string& problem) {
    // Builds the error and leaves the throw to the caller. An absent card count gives
    // "[ChainOffer] payload field 'cardCount': missing."
    return Kiln::FormatError("[ChainOffer] payload field '" + key + "': " + problem + ".");
}

// Null when the member is absent.
const Json* ReadOptionalField(const Json& json, const char* key) {
    const auto* value = json.Find(key);
    // An explicit JSON null counts as absent, so a required field that is null is reported as
    // missing and not as the wrong kind.
    return value && !value->Is(Json::Kind::Null) ? value : nullptr;
}

const Json& Require(const Json& value, const char* key, Json::Kind kind, const char* problem) {
    // Returns the same value it was given, so that calls can be nested. The reference is valid
    // only as long as that JSON is.
    if (!value.Is(kind)) throw Malformed(key, problem);
    return value;
}

const Json& ReadField(const Json& json, const char* key, Json::Kind kind, const char* problem) {
    const auto* value = ReadOptionalField(json, key);
    if (!value) throw Malformed(key, "missing");
    return Require(*value, key, kind, problem);
}

std::string ReadString(const Json& json, const char* key) {
    return ReadField(json, key, Json::Kind::String, "not a string").Text();
}

std::string ReadOptionalString(const Json& json, const char* key) {
    // Optional only means that the field may be absent: a number in its place still throws. Absent
    // and empty text give the same result, which is why the writer can drop empty text.
    return ReadOptionalField(json, key) ? ReadString(json, key) : "";
}

bool ReadBool(const Json& json, const char* key) {
    return ReadField(json, key, Json::Kind::Boolean, "not a bool").Boolean();
}

int ToInt(const Json& value, const char* key) {
    // The kind is checked here too, because items of an array come straight to this function
    // without passing ReadField.
    const auto number = Require(value, key, Json::Kind::Integer, "not an integer").Integer();
    // The JSON integer can be wider than an int. 2147483648, one above the largest 32-bit int,
    // throws here instead of being cut to a negative number by the cast.
    if (!std::in_range<int>(number))
        throw Malformed(key, std::to_string(number) + " is out of the int range");
    return static_cast<int>(number);
}

int ReadInt(const Json& json, const char* key) {
    return ToInt(ReadField(json, key, Json::Kind::Integer, "not an integer"), key);
}

Kiln::DateTime ReadUtc(const Json& json, const char* key) {
    const auto ticks = ReadField(json, key, Json::Kind::Integer, "not an integer").Integer();
    // Checked before the DateTime is built. Both 0 and maxTicks are accepted.
    if (ticks < 0 || ticks > Kiln::DateTime::maxTicks)
        throw Malformed(key, std::to_string(ticks) + " is not a tick count");
    return Kiln::DateTime(ticks);
}

template <class E> E ReadEnum(const Json& json, const char* key) {
    const auto text = ReadString(json, key);
    // Compares the exact text, including upper and lower case. What EnumText returns is therefore
    // part of the save format: if it changes for a value, earlier saves with that value throw
    // below.
    for (const E value : Kiln::EnumValues<E>())
        if (Kiln::EnumText(value) == text) return value;
    throw Malformed(key, "'" + text + "' is not a " + Kiln::TypeName<E>());
}

// Null when the member is absent.
const Json* ReadOptionalObject(const Json& json, const char* key) {
    const auto* value = ReadOptionalField(json, key);
    // Points into the given JSON and copies nothing. A member of another kind throws and isn't
    // treated as absent.
    return value ? &Require(*value, key, Json::Kind::Object, "not an object") : nullptr;
}

// Writing

void AddUnlessEmpty(Json& json, const char* key, const std::string& text) {
    if (!text.empty()) json.Add(key, text);
}

Json ToJSON(const ChainPendingClaim& claim) {
    Json json(Json::Kind::Object);
    json.Add(KindKey, Kiln::EnumText(claim.Kind));
    json.Add(StepKey, claim.Step);
    AddUnlessEmpty(json, IapBundleIdKey, claim.IapBundleId);
    AddUnlessEmpty(json, SkuKey, claim.StoreSku);
    // A reward is written for a claim by ad alone, so any other claim reads back with an empty
    // RewardId.
    if (claim.Kind == ChainClaimKind::Ad) AddUnlessEmpty(json, RewardKey, claim.RewardId);
    return json;
}

Json ToJSON(const ChainIapAttempt& attempt) {
    Json json(Json::Kind::Object);
    json.Add(StepKey, attempt.Step);
    AddUnlessEmpty(json, IapBundleIdKey, attempt.IapBundleId);
    // Written even if it is zero, because ReadUtc requires the field whenever an attempt is
    // present.
    json.Add(AtUtcKey, attempt.AtUtc.Ticks());
    return json;
}

} // namespace

std::string ChainOfferProgressCodec::FrameworkId() const { return ChainOfferIds::FrameworkId; }

std::shared_ptr<CampaignProgress> ChainOfferProgressCodec::FromJSON(const std::string& campaignId,
                                                                    Kiln::DateTime startUtc,
                                                                    Kiln::DateTime endUtc,
                                                                    const Json* payload) {
    // Unlike single optional fields, the payload as a whole has no fallback: without it there is
    // no chain to restore.
    if (!payload || !payload->Is(Json::Kind::Object))
        throw Kiln::FormatError("[ChainOffer] payload of " + campaignId + " is not an object.");
    // The end comes from the caller and not from the payload. Zero ticks counts as not set, and is
    // refused before any field is read.
    if (endUtc.Ticks() == 0)
        throw Kiln::FormatError("[ChainOffer] " + campaignId + " has no campaign end in its header.");
    const auto& json = *payload;
    const auto chain = std::make_shared<ChainOfferProgress>(campaignId, startUtc, endUtc);
    chain->ChainInstanceId = ReadString(json, InstanceIdKey);
    chain->OfferId = ReadString(json, OfferIdKey);
    chain->CardCount = ReadInt(json, CardCountKey);
    // Each item is checked, so one bad entry rejects the whole record: [0, 1, "2"] throws at the
    // third item. An empty array is valid and means that nothing is granted yet.
    for (const auto& step : ReadField(json, GrantedStepsKey, Json::Kind::Array, "not an array").Items())
        chain->GrantedSteps.insert(ToInt(step, GrantedStepsKey));
    chain->LifecycleState = ReadEnum<ChainLifecycleState>(json, StateKey);
    chain->CurrentStep = ReadInt(json, CurrentStepKey);
    // Without the member, PendingClaim stays empty. With it, kind and step are required and the
    // texts are not. The values are matched by position, so their order must follow the fields of
    // ChainPendingClaim.
    if (const auto* claim = ReadOptionalObject(json, PendingClaimKey))
        chain->PendingClaim = {ReadEnum<ChainClaimKind>(*claim, KindKey), ReadInt(*claim, StepKey),
                               ReadOptionalString(*claim, IapBundleIdKey), ReadOptionalString(*claim, SkuKey),
                               ReadOptionalString(*claim, RewardKey)};
    if (const auto* attempt = ReadOptionalObject(json, LastIapAttemptKey))
        chain->LastIapAttempt = {ReadInt(*attempt, StepKey), ReadOptionalString(*attempt, IapBundleIdKey),
                                 ReadUtc(*attempt, AtUtcKey)};
    chain->LastMatchedTransactionId = ReadOptionalString(json, LastMatchedTransactionIdKey);
    // These flags are required, since ToJSON writes them even when they are false.
    chain->CompletionReported = ReadBool(json, CompletionReportedKey);
    chain->ExpiryReported = ReadBool(json, ExpiryReportedKey);
    chain->ReopenPending = ReadBool(json, ReopenPendingKey);
    chain->AutoOpenSessionToken = ReadOptionalString(json, AutoOpenSessionTokenKey);
    return chain;
}

Json ChainOfferProgressCodec::ToJSON(const CampaignProgress& progress) {
    // Throws std::bad_cast for a record of another type.
    const auto& chain = dynamic_cast<const ChainOfferProgress&>(progress);
    Json granted(Json::Kind::Array);
    for (const int step : chain.GrantedSteps)
        granted.Add(Json(step));
    Json json(Json::Kind::Object);
    json.Add(InstanceIdKey, chain.ChainInstanceId);
    json.Add(OfferIdKey, chain.OfferId);
    json.Add(StateKey, Kiln::EnumText(chain.LifecycleState));
    json.Add(CardCountKey, chain.CardCount);
    json.Add(CurrentStepKey, chain.CurrentStep);
    json.Add(GrantedStepsKey, std::move(granted));
    // The qualification is needed: inside this member function, the plain name ToJSON finds the
    // member and hides the free overloads for claims and attempts.
    if (chain.PendingClaim) json.Add(PendingClaimKey, Tillwick::ToJSON(*chain.PendingClaim));
    if (chain.LastIapAttempt) json.Add(LastIapAttemptKey, Tillwick::ToJSON(*chain.LastIapAttempt));
    AddUnlessEmpty(json, LastMatchedTransactionIdKey, chain.LastMatchedTransactionId);
    json.Add(CompletionReportedKey, chain.CompletionReported);
    json.Add(ExpiryReportedKey, chain.ExpiryReported);
    json.Add(ReopenPendingKey, chain.ReopenPending);
    AddUnlessEmpty(json, AutoOpenSessionTokenKey, chain.AutoOpenSessionToken);
    return json;
}

} // namespace Quorvel::Tillwick
