/*
 * Keeps interstitials loaded while the game wants them, shows one on request, and turns the
 * network's reports into events. A load request marks its unit as pending; the network's answer
 * clears the mark, and a failure starts a timer for the next try. Showing begins an attempt in the
 * ledger, which the other full-screen format shares, and later reports are matched to it by unit
 * and by the ledger's latest id. When an attempt ends, InFlight turns false, and that starts the
 * next round of loads.
 */
#include "Tillwick.Max/InterstitialAds.h"

#include "Kiln/base/EnumText.h"
#include "Tillwick.Core/Streams.h"
#include "Tillwick.Core/log/Debug.h"
#include "Tillwick.Core/log/NonFatalException.h"
#include "Tillwick.Max/MaxAdUnits.h"

#include <algorithm>

namespace Quorvel::Tillwick {

static constexpr auto Interstitial = FullScreenAdFormat::Interstitial;

InterstitialAds::InterstitialAds(IMaxSdkAdapter& adapter, const IMaxConfig& config,
                                 const IAdUnitStrategy& strategy, FullScreenAttemptLedger& attempts,
                                 const Kiln::ReadOnlyProperty<bool>& isInitialized)
    : _adapter(adapter), _config(config), _strategy(strategy), _attempts(attempts),
      _isInitialized(isInitialized) {
    const auto on = [this](const auto& stream, auto handle) {
        _subscriptions.Add(stream.Subscribe(std::move(handle)));
    };
    on(adapter.OnInterstitialAdLoaded, [this](const AdUnitNews& news) { HandleAdLoaded(news.AdUnitId); });
    on(adapter.OnInterstitialAdLoadFailed,
       [this](const AdUnitFailure& failure) { HandleAdLoadFailed(failure); });
    on(adapter.OnInterstitialAdDisplayed, [this](const AdUnitNews& news) {
        // The latest id, not the current one, because a report may come after the attempt has
        // ended, while the ledger still knows it.
        if (IsShownInterstitialUnit(news.AdUnitId))
            PublishInterstitialDisplayed(_attempts.LatestAttemptId(Interstitial), news.Info);
    });
    on(adapter.OnInterstitialAdRevenuePaid, [this](const AdUnitNews& news) {
        if (IsShownInterstitialUnit(news.AdUnitId))
            PublishInterstitialImpression(_attempts.LatestAttemptId(Interstitial), news.Info);
    });
    on(adapter.OnInterstitialAdDisplayFailed,
       [this](const AdUnitFailure& failure) { HandleAdDisplayFailed(failure); });
    on(adapter.OnInterstitialAdHidden, [this](const AdUnitNews& news) {
        if (IsShownInterstitialUnit(news.AdUnitId)) EndAttempt(FullScreenAdEndReason::Closed);
    });
    on(adapter.OnInterstitialAdExpiredAdReloaded, [this](const AdUnitNews&) { RefreshInterstitialReady(); });
    on(attempts.FellSilent, [this](const FullScreenAttemptLedger::Silence& silence) {
        if (silence.Format == Interstitial) HandleSilence(silence.Reason);
    });
    on(attempts.Ended, [this](const FullScreenAdEnd& end) { Events.PublishEnd(end); });
    // Loads are refused while an ad is in flight, so requests made meanwhile are caught up here.
    // InFlight has no format, so the end of a rewarded ad counts too.
    on(attempts.InFlight().Filter(RXExt::IsFalse), [this](bool) { RequestInterstitialLoad(); });
}

// Which units there are

std::vector<std::string> InterstitialAds::InterstitialAdUnitIds() const {
    std::vector<std::string> units;
    MaxInterstitialUnits::AppendTo(units, _strategy.ManagedAdUnitIds(), _config);
    return units;
}

bool InterstitialAds::IsInterstitialUnit(const std::string& id) const {
    const auto units = InterstitialAdUnitIds();
    return std::ranges::find(units, id) != units.end();
}

bool InterstitialAds::IsShownInterstitialUnit(const std::string& id) const {
    // With unit A on the screen, a report on unit B is refused. Once the attempt has ended, the
    // active id is empty and a late report on A passes again; the ledger then decides whether it
    // still counts.
    return _activeInterstitialUnitId.empty() ? IsInterstitialUnit(id) : id == _activeInterstitialUnitId;
}

std::string InterstitialAds::SelectReadyInterstitialUnit() const {
    for (const auto& unit : InterstitialAdUnitIds())
        if (_adapter.IsInterstitialAdReady(unit)) return unit;
    return "";
}

// Loading

void InterstitialAds::SetInterstitialDemand(bool wanted) {
    if (wanted == std::exchange(_interstitialDemand, wanted)) return;
    // Without demand, waiting retries are cancelled and their intervals start again at the
    // shortest. A load under way goes on, and LoadPending stays set, so new demand doesn't request
    // it twice.
    if (wanted)
        RequestInterstitialLoad();
    else
        for (auto& [id, unit] : _interstitialUnits)
            unit.Retry.Reset();
    RefreshInterstitialReady();
}

// Also a condition for showing, so an interstitial can't start while another attempt is in flight.
bool InterstitialAds::CanLoadInterstitials() const {
    return _interstitialDemand && _isInitialized.Value() && !_attempts.InFlight().Value();
}

void InterstitialAds::RequestInterstitialLoad() {
    if (!CanLoadInterstitials()) return;
    for (const auto& unit : InterstitialAdUnitIds())
        RequestInterstitialUnitLoad(unit);
}

void InterstitialAds::RequestInterstitialUnitLoad(const std::string& id) {
    auto& unit = _interstitialUnits[id];
    // A scheduled retry is a reason to wait as well, so repeated requests can't shorten the
    // interval after a failure.
    if (unit.LoadPending || unit.Retry.IsScheduled() || _adapter.IsInterstitialAdReady(id)) return;
    unit.LoadPending = true;
    try {
        if (!std::exchange(unit.Configured, true))
            _adapter.SetInterstitialAdExtraParameter(id, IMaxSdkAdapter::NoRetriesKey, "true");
        _adapter.SetInterstitialAdExtraParameter(id, IMaxSdkAdapter::BidFloorKey, BidFloorOf(id, _config));
        _adapter.LoadInterstitialAd(id);
    } catch (...) {
        // If the mark stayed and no report came, the check above would refuse this unit from then
        // on.
        unit.LoadPending = false;
        const int seconds = ScheduleInterstitialRetry(id);
        Debug::LogException(NonFatalException(
            Debug::FormatMessage("[Ads] Interstitial load request threw for unit {0}, retry {1} in {2}s", id,
                                 unit.Retry.Failures(), seconds),
            std::current_exception()));
    }
}

// Returns the seconds until the retry: 2 after the first failure, then 4, 8 and so on, up to 64
// from the sixth. The conditions are checked again when the timer fires, because demand may be
// gone or an ad may be on the screen by then.
int InterstitialAds::ScheduleInterstitialRetry(const std::string& id) {
    return _interstitialUnits[id].Retry.Schedule([this, id] {
        if (CanLoadInterstitials()) RequestInterstitialUnitLoad(id);
    });
}

void InterstitialAds::HandleAdLoaded(const std::string& id) {
    if (!IsInterstitialUnit(id)) return;
    auto& unit = _interstitialUnits[id];
    unit.LoadPending = false;
    unit.Retry.Reset();
    RefreshInterstitialReady();
}

void InterstitialAds::HandleAdLoadFailed(const AdUnitFailure& failure) {
    const auto& id = failure.AdUnitId;
    if (!IsInterstitialUnit(id)) return;
    auto& unit = _interstitialUnits[id];
    // Cleared even when no ad is wanted, or later demand couldn't request this unit.
    unit.LoadPending = false;
    RefreshInterstitialReady();
    if (!_interstitialDemand) return;
    const int seconds = ScheduleInterstitialRetry(id);
    Debug::LogWarningFormat(
        "[Ads] Interstitial ad load failed for unit {0} (code={1}, msg={2}), retry {3} in {4}s", id,
        failure.Code, failure.Message, unit.Retry.Failures(), seconds);
}

// Showing

bool InterstitialAds::TryShowInterstitial(const InterstitialAttempt& attempt) {
    const std::string unit = SelectReadyInterstitialUnit();
    if (attempt.Id.empty() || !CanLoadInterstitials() || unit.empty()) return false;
    // Begun before the call, so that the network's reports find both the attempt and its unit.
    _attempts.Begin(Interstitial, attempt.Id, attempt.Placement);
    _activeInterstitialUnitId = unit;
    try {
        _adapter.ShowInterstitialAd(unit, Kiln::EnumText(attempt.Placement));
        RefreshInterstitialReady();
        return true;
    } catch (...) {
        // Undoes the two steps before the call. Abandon sends no Ended, so the caller learns of
        // the failure from the result.
        _activeInterstitialUnitId.clear();
        _attempts.Abandon(Interstitial);
        RefreshInterstitialReady();
        Debug::LogException(
            NonFatalException(Debug::FormatMessage("[Ads] ShowInterstitialAd threw for attempt {0} ({1})",
                                                   attempt.Id, Kiln::EnumText(attempt.Placement)),
                              std::current_exception()));
        return false;
    }
}

// The network may repeat a report, but the game gets only one for each attempt.
void InterstitialAds::PublishInterstitialDisplayed(const std::string& attemptId,
                                                   const std::optional<AdInfo>& info) {
    const auto* attempt = _attempts.Find(attemptId);
    if (!attempt) return Debug::LogWarning("[Ads] Interstitial displayed without a known attempt (none)");
    if (_attempts.TryMarkDisplayed(attemptId)) Events.PublishDisplayed({attemptId, attempt->Placement, info});
}

void InterstitialAds::PublishInterstitialImpression(const std::string& attemptId,
                                                    const std::optional<AdInfo>& info) {
    const auto* attempt = _attempts.Find(attemptId);
    if (!attempt) return Debug::LogWarning("[Ads] Interstitial impression without a known attempt (none)");
    if (_attempts.TryMarkImpression(attemptId))
        Events.PublishImpression({attemptId, attempt->Placement, info});
}

void InterstitialAds::HandleAdDisplayFailed(const AdUnitFailure& failure) {
    if (!IsShownInterstitialUnit(failure.AdUnitId)) return;
    Debug::LogWarningFormat("[Ads] Interstitial ad display failed (unit={0}, code={1}, msg={2})",
                            failure.AdUnitId, failure.Code, failure.Message);
    EndAttempt(FullScreenAdEndReason::DisplayFailed);
}

// Ends the attempt, and makes sure that later reports on it are ignored.
void InterstitialAds::HandleSilence(FullScreenAdEndReason reason) {
    const std::string attemptId = _attempts.LatestAttemptId(Interstitial);
    // The ledger still knows the attempt after its end. Without these marks, a late display or
    // paid view would be published after the end event.
    _attempts.TryMarkDisplayed(attemptId);
    _attempts.TryMarkImpression(attemptId);
    EndAttempt(reason);
}

void InterstitialAds::EndAttempt(FullScreenAdEndReason reason) {
    // Cleared before TryEnd, because that sends Ended, and the game may show the next interstitial
    // while it handles the event. Clearing afterwards would wipe out the id of that new ad.
    _activeInterstitialUnitId.clear();
    _attempts.TryEnd(Interstitial, reason); // this also requests the next ad
    RefreshInterstitialReady();
}

} // namespace Quorvel::Tillwick
