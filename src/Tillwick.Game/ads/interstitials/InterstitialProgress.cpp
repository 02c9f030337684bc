/*
 * Holds the arithmetic of cooldown and daily count, and carries the state between the save and the
 * game. The codec reads a payload into the State of a progress record and writes that same State
 * back, with the tables below naming its fields. The retention rule keeps such a record in the
 * save whatever the time is.
 */
#include "Tillwick.Game/ads/interstitials/InterstitialProgress.h"

#include "Kiln/json/JsonTable.h"
#include "Tillwick.Game/ads/interstitials/InterstitialAdsConfig.h"
#include "Tillwick.Game/campaigns/progress/CampaignProgressEnvelope.h"

#include <algorithm>

namespace Quorvel::Tillwick {

// A time that is still to come counts as now: somebody has set the clock back.
double InterstitialCooldown::SecondsLeft(std::int64_t now) const {
    // For a start at 100 s and a duration of 60 s, 30 s are left at 130 s and none at 200 s. With
    // a start at 500 s and now at 130 s, the minimum makes the time passed 0, so the full 60 s are
    // left.
    const auto passed = Kiln::TimeSpan(now - std::min(StartUtc, now));
    return std::max(0.0, DurationSeconds - passed.TotalSeconds());
}

void InterstitialState::EnterCycle(std::int64_t day, std::int32_t cap) {
    // Calling this again on the same day keeps both the count and the cap, so a changed cap only
    // takes effect on the next day. From day 3 with 2 impressions, day 4 sets the count to 0. A
    // new state has index 0 and cap 0, and day 0 leaves it so.
    if (day <= CycleIndex) return;
    CycleIndex = day;
    ImpressionsInCycle = 0;
    CapForCycle = cap;
}

const Kiln::JsonTable<InterstitialCooldown>& InterstitialCooldown::JsonFields() {
    // Built at the first call and shared by later ones, so the returned reference stays valid.
    static const auto table = Kiln::JsonTable<InterstitialCooldown>()
                                  .Required("startUtc", &InterstitialCooldown::StartUtc)
                                  .Required("durationSeconds", &InterstitialCooldown::DurationSeconds);
    return table;
}

const Kiln::JsonTable<InterstitialAttemptRecord>& InterstitialAttemptRecord::JsonFields() {
    using Record = InterstitialAttemptRecord;
    static const auto table = Kiln::JsonTable<Record>()
                                  .Required("attemptId", &Record::AttemptId)
                                  .Required("placement", &Record::Placement)
                                  .Required("cycleIndex", &Record::CycleIndex);
    return table;
}

const Kiln::JsonTable<InterstitialState>& InterstitialState::JsonFields() {
    using State = InterstitialState;
    // The day, its count and its cap belong together and are required. The optional members are
    // plain fields, as a player may have no cooldown and no attempt yet.
    static const auto table = Kiln::JsonTable<State>()
                                  .Required("cycleIndex", &State::CycleIndex)
                                  .Required("impressionsInCycle", &State::ImpressionsInCycle)
                                  .Required("capForCycle", &State::CapForCycle)
                                  .Field("cooldown", &State::Cooldown)
                                  .Field("adOnScreen", &State::AdOnScreen)
                                  .Field("lastAttempt", &State::LastAttempt);
    return table;
}

std::string InterstitialProgress::FrameworkId() const { return InterstitialAdsConfig::FrameworkId; }

// Returns the first breach found, or nothing when the state is valid. Zero is valid for each
// number.
std::optional<std::string> InterstitialProgress::TryFindInvariantBreach() const {
    if (State.CycleIndex < 0) return Kiln::Format("cycle index {0} is negative", State.CycleIndex);
    if (State.ImpressionsInCycle < 0)
        return Kiln::Format("impression count {0} is negative", State.ImpressionsInCycle);
    if (State.CapForCycle < 0) return Kiln::Format("cap {0} is negative", State.CapForCycle);
    if (State.Cooldown && State.Cooldown->DurationSeconds < 0)
        return Kiln::Format("cooldown duration {0}s is negative", State.Cooldown->DurationSeconds);
    return std::nullopt;
}

std::string InterstitialProgressCodec::FrameworkId() const { return InterstitialAdsConfig::FrameworkId; }

std::shared_ptr<CampaignProgress> InterstitialProgressCodec::FromJSON(const std::string& campaignId,
                                                                      Kiln::DateTime startUtc,
                                                                      Kiln::DateTime endUtc,
                                                                      const Kiln::Json* payload) {
    // A fresh state in its place would forget how many ads the player has had today.
    if (!payload) throw Kiln::FormatError("[Interstitial] payload of " + campaignId + " is not an object.");
    const auto progress = std::make_shared<InterstitialProgress>(campaignId, startUtc, endUtc);
    progress->State = Kiln::FromJson<InterstitialState>(*payload);
    return progress;
}

Kiln::Json InterstitialProgressCodec::ToJSON(const CampaignProgress& progress) {
    // Progress of another framework makes the cast throw std::bad_cast instead of being written as
    // this one.
    return Kiln::ToJson(dynamic_cast<const InterstitialProgress&>(progress).State);
}

std::optional<std::string> InterstitialProgressRetention::KeepReason(const CampaignProgressEnvelope& envelope,
                                                                     Kiln::DateTime) const {
    // No reason is given for other frameworks, so this rule has no say about their records.
    if (envelope.FrameworkId != InterstitialAdsConfig::FrameworkId) return std::nullopt;
    return "[Interstitial] record outlives its campaign";
}

} // namespace Quorvel::Tillwick
