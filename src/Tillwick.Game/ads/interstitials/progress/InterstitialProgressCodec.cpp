/*
 * Translates the progress of interstitials to JSON and back. Both directions use the same keys,
 * and small helpers handle the parts that may be absent: the cooldown and the two attempts.
 * Reading goes through CampaignPayload field by field into a new record, while writing builds the
 * object in one go.
 */
#include "Tillwick.Game/ads/interstitials/progress/InterstitialProgressCodec.h"

#include "Kiln/base/EnumText.h"
#include "Tillwick.Game/ads/interstitials/InterstitialAdsIds.h"
#include "Tillwick.Game/ads/interstitials/progress/InterstitialProgress.h"
#include "Tillwick.Game/campaigns/progress/CampaignPayload.h"

namespace Quorvel::Tillwick {

using Kiln::Json;
using Kind = Json::Kind;

namespace {

// These names are in the players' saves: after a rename, the fields of an older save would no
// longer be found. cycleIndex is used twice, for the state itself and inside each attempt.
constexpr const char* CycleIndexKey = "cycleIndex";
constexpr const char* ImpressionsInCycleKey = "impressionsInCycle";
constexpr const char* CapForCycleKey = "capForCycle";
constexpr const char* CooldownKey = "cooldown";
constexpr const char* AdOnScreenKey = "adOnScreen";
constexpr const char* LastAttemptKey = "lastAttempt";
constexpr const char* StartUtcKey = "startUtc";
constexpr const char* DurationSecondsKey = "durationSeconds";
constexpr const char* AttemptIdKey = "attemptId";
constexpr const char* PlacementKey = "placement";

// No object means no cooldown. If there is one, both its fields are read.
std::optional<InterstitialCooldown> ReadCooldown(const std::optional<CampaignPayload>& fields) {
    if (!fields) return std::nullopt;
    return InterstitialCooldown{fields->Utc(StartUtcKey), fields->Integer(DurationSecondsKey)};
}

std::optional<InterstitialAttemptRecord> ReadAttempt(const std::optional<CampaignPayload>& fields) {
    if (!fields) return std::nullopt;
    // The values follow the order of the members in InterstitialAttemptRecord, so a new member
    // there must be added here in the same place.
    return InterstitialAttemptRecord{fields->Text(AttemptIdKey), fields->Name<AdPlacement>(PlacementKey),
                                     fields->Long(CycleIndexKey)};
}

Json Write(const InterstitialCooldown& cooldown) {
    // The start is written as ticks, and ReadCooldown turns it into a time again.
    return Json::Object(
        {{StartUtcKey, cooldown.StartUtc.Ticks()}, {DurationSecondsKey, cooldown.DurationSeconds}});
}

Json Write(const InterstitialAttemptRecord& attempt) {
    // The placement is saved by its name, so giving the enum's values another order doesn't change
    // what a save means, but renaming one does.
    return Json::Object({{AttemptIdKey, attempt.AttemptId},
                         {PlacementKey, Kiln::EnumText(attempt.Placement)},
                         {CycleIndexKey, attempt.CycleIndex}});
}

// The type of the value picks the overload of Write. Those overloads have to stand above this
// template, or it wouldn't find them.
template <class T> Json WriteOptional(const std::optional<T>& value) {
    // An absent value becomes an empty Json under its key; the key itself is still written.
    return value ? Write(*value) : Json();
}

} // namespace

std::string InterstitialProgressCodec::FrameworkId() const { return InterstitialAdsIds::FrameworkId; }

std::shared_ptr<CampaignProgress> InterstitialProgressCodec::FromJSON(const std::string& campaignId,
                                                                      Kiln::DateTime startUtc,
                                                                      Kiln::DateTime endUtc,
                                                                      const Json* payload) {
    const CampaignPayload fields(InterstitialAdsIds::LogTag, campaignId, payload);
    // The record is returned only after the last field has been read, so an exception on the way
    // leaves no half-filled one behind.
    const auto progress = std::make_shared<InterstitialProgress>(campaignId, startUtc, endUtc);
    progress->CycleIndex = fields.Long(CycleIndexKey);
    progress->ImpressionsInCycle = fields.Integer(ImpressionsInCycleKey);
    progress->CapForCycle = fields.Integer(CapForCycleKey);
    // These three may be missing from the payload and are then left without a value, unlike the
    // numbers above.
    progress->Cooldown = ReadCooldown(fields.OptionalObject(CooldownKey));
    progress->AdOnScreen = ReadAttempt(fields.OptionalObject(AdOnScreenKey));
    progress->LastAttempt = ReadAttempt(fields.OptionalObject(LastAttemptKey));
    return progress;
}

Json InterstitialProgressCodec::ToJSON(const CampaignProgress& entry) {
    // Throws std::bad_cast for the progress of another framework.
    const auto& progress = dynamic_cast<const InterstitialProgress&>(entry);
    return Json::Object({{CycleIndexKey, progress.CycleIndex},
                         {ImpressionsInCycleKey, progress.ImpressionsInCycle},
                         {CapForCycleKey, progress.CapForCycle},
                         {CooldownKey, WriteOptional(progress.Cooldown)},
                         {AdOnScreenKey, WriteOptional(progress.AdOnScreen)},
                         {LastAttemptKey, WriteOptional(progress.LastAttempt)}});
}

} // namespace Quorvel::Tillwick
