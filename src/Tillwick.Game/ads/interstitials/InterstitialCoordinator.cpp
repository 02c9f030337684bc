/*
 * Decides whether an interstitial may be shown, launches it, and keeps the saved progress in step
 * with what the ad service reports. ShowIfAllowed checks the rules and passes on to Launch, which
 * saves the attempt before the ad starts; the sink methods then count the impression, record the
 * end and free the screen. The stream given to the caller completes when the ad is released, but
 * also on refusal, on a newer launch and on Dispose. Cooldowns are kept twice: in UTC in the saved
 * progress, and on the monotonic clock for when the server's time is missing.
 */
#include "Tillwick.Game/ads/interstitials/InterstitialCoordinator.h"

#include "Kiln/base/EnumText.h"
#include "Kiln/engine/Engine.h"
#include "Tillwick.Ads/IAdService.h"
#include "Tillwick.Core/log/Debug.h"
#include "Tillwick.Core/log/NonFatalException.h"
#include "Tillwick.Core/network/IServerTimeSync.h"
#include "Tillwick.Core/network/ITimeService.h"
#include "Tillwick.Game/ads/INoAdsEntitlement.h"
#include "Tillwick.Game/ads/interstitials/ActiveInterstitialCampaign.h"
#include "Tillwick.Game/ads/interstitials/InterstitialAdsIds.h"
#include "Tillwick.Game/ads/interstitials/InterstitialAnalytics.h"
#include "Tillwick.Game/ads/interstitials/InterstitialScreen.h"
#include "Tillwick.Game/ads/interstitials/progress/InterstitialStateRepository.h"
#include "Tillwick.Game/ads/interstitials/rules/InterstitialAllowance.h"
#include "Tillwick.Game/ads/interstitials/rules/InterstitialCheckInputsBuilder.h"
#include "Tillwick.Game/ads/interstitials/rules/InterstitialSessionClock.h"
#include "Tillwick.Game/cloud/config/IConfigProvider.h"

namespace Quorvel::Tillwick {

using Builder = InterstitialCheckInputsBuilder;

// Used for intervals only. A monotonic clock isn't moved when the player changes the device's
// date.
static double Realtime() { return Kiln::Engine::Current().clock.MonotonicSeconds(); }

// Null without a campaign. The result owns nothing, so callers keep their campaign pointer while
// they use it.
static const InterstitialAdsConfig* ConfigOf(const Campaign::Pointer& campaign) {
    return campaign ? &campaign->As<InterstitialAdsConfig>() : nullptr;
}

static int CooldownSecondsOf(const Campaign::Pointer& campaign) {
    return Builder::CooldownSecondsOf(ConfigOf(campaign));
}

static std::shared_ptr<InterstitialProgress> NewProgress(const Campaign& campaign) {
    return std::make_shared<InterstitialProgress>(campaign.CampaignId, campaign.StartTimeUtc,
                                                  campaign.EndTimeUtc);
}

// Runs a step and logs its error, so that the next steps still run: an ad must never block the screen.
template <class F> static void Guarded(const char* step, F action) {
    // Nothing is rolled back: what the step changed before it threw stays changed.
    try {
        action();
    } catch (...) {
        ReportCaught("[Interstitial] " + std::string(step) + " threw: ");
    }
}

void InterstitialCoordinator::Initialize() {
    // Must come before CheckLeftoverNextTick: events that the ad service has held back also arrive on the
    // next tick, and CheckLeftover gives up an ad without events.
    _subscriptions.Add(_ads.AttachInterstitialSink(*this));
    // The saved progress must be loaded before SeedCooldown, which compares the last ad's end with
    // the saved cooldown. If one of these calls throws, the rest of this step is skipped, but the
    // subscriptions below are still made.
    Guarded("initialize: restore", [this] {
        const auto now = _time.NowUTC();
        const auto campaign = _campaigns.CampaignAt(now);
        EnsureLoaded(campaign, now);
        SeedCooldown(campaign, now);
        CheckLeftoverNextTick();
    });
    // Ignores the value it is sent and looks up the campaign for the current time, so both
    // subscriptions can share it.
    const auto refreshDemand = [this](const auto&) { RefreshDemand(_campaigns.CampaignAt(_time.NowUTC())); };
    _subscriptions.Add(
        _configProvider.GetCampaigns(InterstitialAdsIds::FrameworkId).Subscribe(refreshDemand));
    _subscriptions.Add(_noAds.IsActive().Skip(1).Subscribe(refreshDemand));
}

// Completes the pending stream, so that a caller isn't left waiting for an ad that outlives this
// object. Unlike ReleaseAd, it doesn't release the screen.
void InterstitialCoordinator::Dispose() {
    _subscriptions.End();
    _pending.Set(true);
}

// Progress

// Without the server's time, no new day begins: the device's may be wrong.
bool InterstitialCoordinator::IsTimeReliable() const {
    return _serverTime.IsServerTimeSyncedThisSession().Value();
}

void InterstitialCoordinator::EnsureLoaded(const Campaign::Pointer& campaign, Kiln::DateTime now) {
    // Loads only once, as the flag is set by the first call. Later calls go straight to the check
    // for unreadable state below.
    if (!std::exchange(_loaded, true)) {
        const auto load = _repository.Load();
        _progress = load.Progress;
        _failClosedPending = load.WasTombstoned;
        if (_progress && InterstitialAllowance::ClampFutureCooldown(*_progress, now)) Save(campaign);
    }
    // The campaign is tested first, so that without one the flag stays set. FailClosed needs the
    // campaign's config for the cap, and a later call with a campaign still gets its turn.
    if (!campaign || !std::exchange(_failClosedPending, false)) return;
    _progress = FailClosed(*campaign, now);
    Save(campaign);
}

// The number of ads shown today is unknown, so no more are shown until the next day.
std::shared_ptr<InterstitialProgress> InterstitialCoordinator::FailClosed(const Campaign& campaign,
                                                                          Kiln::DateTime now) const {
    const auto& config = campaign.As<InterstitialAdsConfig>();
    const auto progress = NewProgress(campaign);
    progress->CycleIndex = _inputs.CycleAt(now);
    progress->CapForCycle = InterstitialAllowance::CapFor(progress->CycleIndex, config);
    // The count is set equal to the cap: with a cap of 3, the day starts at 3 of 3. The index has
    // to be set before the cap, which is derived from it.
    progress->ImpressionsInCycle = progress->CapForCycle;
    progress->Cooldown = {now, config.CooldownSeconds};
    Debug::LogWarningFormat(
        "[Interstitial] saved state unreadable: cycle {0} closed at cap {1}, cooldown {2}s from {3}",
        progress->CycleIndex, progress->CapForCycle, config.CooldownSeconds, now.ToString("o"));
    return progress;
}

// Returns the latest progress, after beginning a new day if one is due. Without a campaign or the server's
// time no day begins, and the result may be null.
const InterstitialProgress* InterstitialCoordinator::StateForCheck(const Campaign::Pointer& campaign,
                                                                   Kiln::DateTime now) {
    EnsureLoaded(campaign, now);
    if (!campaign || !IsTimeReliable()) return _progress.get();
    if (!_progress) _progress = NewProgress(*campaign);
    // EnterCycle runs at every check, but only a change of day is saved here. Other changes it may
    // make stay in memory until the next Save.
    const auto before = _progress->CycleIndex;
    InterstitialAllowance::EnterCycle(*_progress, _inputs.CycleAt(now), *ConfigOf(campaign));
    if (_progress->CycleIndex != before) Save(campaign);
    // Taken after Save, which may put another object into _progress. Callers must not use the
    // pointer beyond a further Save.
    return _progress.get();
}

// The repository's result replaces _progress, so pointers and references into the old object may
// dangle afterwards.
void InterstitialCoordinator::Save(const Campaign::Pointer& campaign) {
    _progress = _repository.Save(_progress, campaign ? campaign->CampaignId : "");
}

// Cooldown

// Starts the cooldown of an ad that may have ended while the farm was being loaded.
void InterstitialCoordinator::SeedCooldown(const Campaign::Pointer& campaign, Kiln::DateTime now) {
    const auto& end = _ads.LastFullScreenAdEnd();
    if (!end) return;
    StampInProcessEnd(CooldownSecondsOf(campaign), (now - end->EndedUtc).TotalSeconds());
    if (TryApplyEndCooldown(*end, campaign)) Save(campaign);
}

void InterstitialCoordinator::StampInProcessEnd(int seconds, double ageSeconds) {
    // Converts an age into a point on the monotonic clock: at 100 s, an ad that ended 40 s ago
    // gets 60. A negative age, possible if the device's clock was set back, counts as 0, or the
    // end would lie in the future.
    const double end = Realtime() - std::max(0.0, ageSeconds);
    // The latest end wins together with its own cooldown length. An older end is ignored, even if
    // its cooldown is longer.
    if (!_inProcessEnd || end >= _inProcessEnd->Realtime) _inProcessEnd = {end, seconds};
}

// Returns whether there is something to save.
bool InterstitialCoordinator::TryApplyEndCooldown(const FullScreenAdEnd& end,
                                                  const Campaign::Pointer& campaign) {
    const auto saved = _progress ? _progress->Cooldown : std::nullopt;
    const auto cooldown = Builder::CooldownAfterNewerEnd(end, saved, ConfigOf(campaign));
    // Without progress or a campaign there is nowhere to keep the cooldown, as new progress needs
    // the campaign's id and dates. Both callers have already called StampInProcessEnd, so the end
    // still counts while the time is unsynced.
    if (!cooldown || (!_progress && !campaign)) return false;
    if (!_progress) _progress = NewProgress(*campaign);
    _progress->Cooldown = cooldown;
    return true;
}

bool InterstitialCoordinator::IsCooldownOver(const InterstitialAdsConfig* config,
                                             const InterstitialProgress* progress, Kiln::DateTime now) const {
    return IsTimeReliable() ? _inputs.IsCooldownOver(config, progress, now)
                            : IsUnreliableCooldownOver(config);
}

// Only the time since the start of the game can be trusted.
bool InterstitialCoordinator::IsUnreliableCooldownOver(const InterstitialAdsConfig* config) const {
    // Both waits must be over: the session clock's, with the current cooldown length, and that of
    // the last ad, with the length stored at its end. An ad that ended at 100 s with a cooldown of
    // 60 s blocks until 160 s. Without an ad in this run, only the first counts.
    return _clock.IsUnreliableTimeBlockOver(Builder::CooldownSecondsOf(config)) &&
           (!_inProcessEnd || Realtime() - _inProcessEnd->Realtime >= _inProcessEnd->CooldownSeconds);
}

// Leftovers

void InterstitialCoordinator::CheckLeftoverNextTick() {
    if (!_progress || !_progress->AdOnScreen) return;
    _leftoverAttemptId = _progress->AdOnScreen->AttemptId;
    // The ad was launched by an earlier coordinator, so this one has to hold the screen itself
    // until the end event comes.
    if (_ads.IsInterstitialAttemptInFlight(_leftoverAttemptId)) _screen.HoldFor(_leftoverAttemptId);
    // Kept among the subscriptions, so that Dispose also ends the timer.
    _subscriptions.Add(Kiln::MainThread().After(
        0, [this] { Guarded("leftover: kill cooldown", [this] { CheckLeftover(); }); }));
}

void InterstitialCoordinator::CheckLeftover() {
    const std::string attemptId = std::exchange(_leftoverAttemptId, "");
    // The id is empty if an event for the ad has arrived meanwhile. An ad still in flight is left
    // alone, since its end will be recorded by RecordEnd.
    if (attemptId.empty() || _ads.IsInterstitialAttemptInFlight(attemptId)) return;
    const auto now = _time.NowUTC();
    const auto campaign = _campaigns.CampaignAt(now);
    _progress->AdOnScreen.reset();
    // When the ad really ended is unknown, so the full cooldown starts now, in the saved progress
    // as well as on the monotonic clock.
    _progress->Cooldown = {now, CooldownSecondsOf(campaign)};
    StampInProcessEnd(_progress->Cooldown->DurationSeconds, 0);
    Save(campaign);
    // The screen is held if the ad was still in flight one tick earlier. The id is compared so
    // that another ad's hold and stream aren't released.
    if (_screen.IsHeldFor(attemptId)) ReleaseAd();
}

// Showing

// Players with No Ads or any other purchase see no interstitials, so none is loaded.
void InterstitialCoordinator::RefreshDemand(const Campaign::Pointer& campaign) {
    const auto* config = ConfigOf(campaign);
    const bool isAnyEnabled =
        config && (config->GoalsEnabled || config->HarvestEnabled || config->CareerEnabled);
    const bool isExempt = _inputs.NoAdsActive() || _inputs.HasNonNoAdsPurchase();
    const bool wanted = _demandPinned || (isAnyEnabled && !isExempt);
    // An empty _demand differs from both true and false, so the first call always informs the ad
    // service. After that, only changes are sent.
    if (std::exchange(_demand, wanted) != wanted) _ads.SetInterstitialDemand(wanted);
}

// The stream's value says that the caller may go on, not that an ad was shown: a refusal gives a
// stream that is already complete.
Kiln::Stream<bool> InterstitialCoordinator::ShowIfAllowed(AdPlacement placement) {
    const Kiln::OneShot<bool> isOver;
    const auto now = _time.NowUTC();
    const auto campaign = _campaigns.CampaignAt(now);
    if (_subscriptions.Ended() || !IsAllowed(placement, campaign, now))
        isOver.Set(true);
    else
        Launch(placement, campaign, isOver);
    return isOver;
}

bool InterstitialCoordinator::IsAllowed(AdPlacement placement, const Campaign::Pointer& campaign,
                                        Kiln::DateTime now) {
    try {
        // A campaign can begin or end just because time passes, without an event from either
        // subscription, so demand is refreshed at each check too.
        RefreshDemand(campaign);
        const auto* config = ConfigOf(campaign);
        // Must come before the cooldown check, which reads this progress. It may also begin a new
        // day and save it.
        const auto* progress = StateForCheck(campaign, now);
        const auto inputs = _inputs.Build(placement, config, progress, IsCooldownOver(config, progress, now));
        return !InterstitialCheckOrder::FirstFailure(inputs);
    } catch (...) {
        ReportCaught("[Interstitial] check " + Kiln::EnumText(placement) + " threw: ");
        return false;
    }
}

// Saves the ad before showing it, because the game may be killed during the ad. Without a campaign, the ad is
// neither saved nor counted.
bool InterstitialCoordinator::Launch(AdPlacement placement, const Campaign::Pointer& campaign,
                                     const Kiln::OneShot<bool>& isOver) {
    const InterstitialAttempt attempt{NewAttemptId(), placement};
    // With a campaign, _progress must not be null. The previous attempt is kept to be put back if
    // the show fails.
    const auto previous = campaign ? _progress->LastAttempt : std::nullopt;
    // Installs the new stream first and then completes the old one, so that an earlier caller
    // isn't left waiting.
    std::exchange(_pending, isOver).Set(true);
    try {
        if (campaign) {
            _progress->LastAttempt = {attempt.Id, placement, _progress->CycleIndex};
            // The mark that CheckLeftover looks for after a reload or restart. RecordEnd removes
            // it when the ad ends normally.
            _progress->AdOnScreen = _progress->LastAttempt;
            Save(campaign);
        }
        // Held before the show, so that an end event arriving during the call already finds its id
        // on the screen.
        _screen.HoldFor(attempt.Id);
        if (_ads.TryShowInterstitial(attempt)) return true;
    } catch (...) {
        ReportCaught("[Interstitial] launch " + Kiln::EnumText(placement) + " attempt " + attempt.Id +
                     " threw: ");
    }
    // Reached when the show was refused or something threw. The earlier attempt is restored
    // because a late impression of that ad is matched against LastAttempt.
    if (campaign) {
        _progress->AdOnScreen.reset();
        _progress->LastAttempt = previous;
        Save(campaign);
    }
    ReleaseAd();
    return false;
}

void InterstitialCoordinator::ReleaseAd() {
    // The screen is freed before the stream completes, so that whoever waits for it finds the
    // screen released.
    _screen.Release();
    _pending.Set(true);
}

// Events of the ad service

bool InterstitialCoordinator::Accepts(const std::string& attemptId) {
    if (attemptId == _leftoverAttemptId) _leftoverAttemptId.clear(); // CheckLeftover won't give up this ad
    // While writes are suppressed, a count or cooldown couldn't be kept, so the event is refused
    // and comes again later. The leftover id is cleared even then, since the ad is known to have
    // events.
    return !_repository.WritesSuppressed();
}

bool InterstitialCoordinator::OnInterstitialDisplayed(const InterstitialAttempt& attempt) {
    if (!Accepts(attempt.Id)) return false;
    Guarded("displayed: analytics", [&] { _analytics.Started(attempt); });
    return true;
}

bool InterstitialCoordinator::OnInterstitialImpression(const InterstitialImpression& impression) {
    if (!Accepts(impression.AttemptId)) return false;
    // Counting and analytics are guarded separately, so neither failure stops the other. The event
    // is accepted even if one throws, and so isn't offered and counted again.
    Guarded("impression: count", [&] { CountImpression(impression); });
    Guarded("impression: analytics", [&] { _analytics.Impression(impression); });
    return true;
}

// Counts an ad only on the day on which it was launched.
void InterstitialCoordinator::CountImpression(const InterstitialImpression& impression) {
    const auto now = _time.NowUTC();
    const auto campaign = _campaigns.CampaignAt(now);
    // May begin a new day before the comparison below. An ad launched in cycle 4 whose impression
    // arrives in cycle 5 then no longer matches and isn't counted.
    const auto* progress = StateForCheck(campaign, now);
    if (!campaign || !progress || !progress->LastAttempt) return;
    const auto& last = *progress->LastAttempt;
    if (last.AttemptId != impression.AttemptId || last.CycleIndex != progress->CycleIndex ||
        !InterstitialCheckOrder::IsPlacementEnabled(*ConfigOf(campaign), last.Placement))
        return;
    ++_progress->ImpressionsInCycle;
    Save(campaign);
}

bool InterstitialCoordinator::OnFullScreenAdEnded(const FullScreenAdEnd& end) {
    const bool isAccepted = Accepts(end.AttemptId);
    // Recorded before the release, because the release lets the waiting caller go on, and its next
    // check must already see the new cooldown.
    if (isAccepted) Guarded("end: record", [&] { RecordEnd(end); });
    if (_screen.IsHeldFor(end.AttemptId)) ReleaseAd(); // even if the event isn't accepted
    return isAccepted;
}

// Also for rewarded ads, which start the same cooldown.
void InterstitialCoordinator::RecordEnd(const FullScreenAdEnd& end) {
    const auto now = _time.NowUTC();
    const auto campaign = _campaigns.CampaignAt(now);
    // The sink is attached before the progress is loaded. Without this, the end could be compared
    // with no saved cooldown at all.
    EnsureLoaded(campaign, now);
    StampInProcessEnd(CooldownSecondsOf(campaign), 0);
    const bool isApplied = TryApplyEndCooldown(end, campaign);
    // Only the ad's own end removes the mark. A rewarded ad has another id and changes just the
    // cooldown.
    const bool wasOnScreen =
        _progress && _progress->AdOnScreen && _progress->AdOnScreen->AttemptId == end.AttemptId;
    if (wasOnScreen) _progress->AdOnScreen.reset();
    if (isApplied || wasOnScreen) Save(campaign);
}

} // namespace Quorvel::Tillwick
