#include "Tillwick.Max/InterstitialAds.h"

#include "Kiln/base/EnumText.h"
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
    on(adapter.OnInterstitialAdLoaded, [this](const AdUnitNews& news) { OnLoaded(news.AdUnitId); });
    on(adapter.OnInterstitialAdLoadFailed, [this](const AdUnitFailure& failure) { OnLoadFailed(failure); });
    on(adapter.OnInterstitialAdDisplayed, [this](const AdUnitNews& news) { OnDisplayed(news); });
    on(adapter.OnInterstitialAdRevenuePaid, [this](const AdUnitNews& news) { OnRevenuePaid(news); });
    on(adapter.OnInterstitialAdDisplayFailed, [this](const AdUnitFailure& failure) {
        if (!IsShown(failure.AdUnitId)) return;
        Debug::LogWarningFormat("[Ads] Interstitial ad display failed (unit={0}, code={1}, msg={2})",
                                failure.AdUnitId, failure.Code, failure.Message);
        OnEnded(FullScreenAdEndReason::DisplayFailed);
    });
    on(adapter.OnInterstitialAdHidden, [this](const AdUnitNews& news) {
        if (IsShown(news.AdUnitId)) OnEnded(FullScreenAdEndReason::Closed);
    });
    on(adapter.OnInterstitialAdExpiredAdReloaded, [this](const AdUnitNews&) { RefreshReady(); });
    on(attempts.FellSilent, [this](const FullScreenAttemptLedger::Silence& silence) {
        if (silence.Format == Interstitial) OnSilence(silence.Reason);
    });
    on(attempts.Ended, [this](const FullScreenAdEnd& end) { Events.PublishEnd(end); });
    on(attempts.InFlight().Filter([](bool inFlight) { return !inFlight; }), [this](bool) { Load(); });
}

// Which units there are

std::vector<std::string> InterstitialAds::Units() const {
    std::vector<std::string> units;
    MaxInterstitialUnits::AppendTo(units, _strategy.ManagedAdUnitIds(), _config);
    return units;
}

bool InterstitialAds::IsUnit(const std::string& id) const {
    const auto units = Units();
    return std::ranges::find(units, id) != units.end();
}

bool InterstitialAds::IsShown(const std::string& id) const {
    return _shownUnit.empty() ? IsUnit(id) : id == _shownUnit;
}

std::string InterstitialAds::ReadyUnit() const {
    for (const auto& unit : Units())
        if (_adapter.IsInterstitialAdReady(unit)) return unit;
    return "";
}

// Loading

void InterstitialAds::SetDemand(bool wanted) {
    if (wanted == std::exchange(_wanted, wanted)) return;
    if (wanted)
        Load();
    else
        for (auto& [id, unit] : _units)
            unit.Retry.Reset();
    RefreshReady();
}

bool InterstitialAds::CanLoad() const {
    return _wanted && _isInitialized.Value() && !_attempts.InFlight().Value();
}

void InterstitialAds::Load() {
    if (!CanLoad()) return;
    for (const auto& unit : Units())
        LoadUnit(unit);
}

void InterstitialAds::LoadUnit(const std::string& id) {
    auto& unit = _units[id];
    if (unit.LoadPending || unit.Retry.IsScheduled() || _adapter.IsInterstitialAdReady(id)) return;
    unit.LoadPending = true;
    try {
        if (!std::exchange(unit.Configured, true))
            _adapter.SetInterstitialAdExtraParameter(id, IMaxSdkAdapter::NoRetriesKey, "true");
        _adapter.SetInterstitialAdExtraParameter(id, IMaxSdkAdapter::BidFloorKey, BidFloorOf(id, _config));
        _adapter.LoadInterstitialAd(id);
    } catch (...) {
        unit.LoadPending = false;
        const int seconds = RetryLater(id);
        Debug::LogException(NonFatalException(
            Debug::FormatMessage("[Ads] Interstitial load request threw for unit {0}, retry {1} in {2}s", id,
                                 unit.Retry.Failures(), seconds),
            std::current_exception()));
    }
}

int InterstitialAds::RetryLater(const std::string& id) {
    return _units[id].Retry.Schedule([this, id] {
        if (CanLoad()) LoadUnit(id);
    });
}

void InterstitialAds::OnLoaded(const std::string& id) {
    if (!IsUnit(id)) return;
    auto& unit = _units[id];
    unit.LoadPending = false;
    unit.Retry.Reset();
    RefreshReady();
}

void InterstitialAds::OnLoadFailed(const AdUnitFailure& failure) {
    const auto& id = failure.AdUnitId;
    if (!IsUnit(id)) return;
    auto& unit = _units[id];
    unit.LoadPending = false;
    RefreshReady();
    if (!_wanted) return;
    const int seconds = RetryLater(id);
    Debug::LogWarningFormat(
        "[Ads] Interstitial ad load failed for unit {0} (code={1}, msg={2}), retry {3} in {4}s", id,
        failure.Code, failure.Message, unit.Retry.Failures(), seconds);
}

// Showing

bool InterstitialAds::TryShow(const InterstitialAttempt& attempt) {
    const std::string unit = ReadyUnit();
    if (attempt.Id.empty() || !CanLoad() || unit.empty()) return false;
    _attempts.Begin(Interstitial, attempt.Id, attempt.Placement);
    _shownUnit = unit;
    try {
        _adapter.ShowInterstitialAd(unit, Kiln::EnumText(attempt.Placement));
        RefreshReady();
        return true;
    } catch (...) {
        _shownUnit.clear();
        _attempts.Abandon(Interstitial);
        RefreshReady();
        Debug::LogException(
            NonFatalException(Debug::FormatMessage("[Ads] ShowInterstitialAd threw for attempt {0} ({1})",
                                                   attempt.Id, Kiln::EnumText(attempt.Placement)),
                              std::current_exception()));
        return false;
    }
}

// The network may repeat itself; the game hears of each attempt once.
void InterstitialAds::OnDisplayed(const AdUnitNews& news) {
    if (!IsShown(news.AdUnitId)) return;
    auto* attempt = _attempts.Latest(Interstitial);
    if (!attempt)
        Debug::LogWarning("[Ads] Interstitial displayed without a known attempt (none)");
    else if (!std::exchange(attempt->Displayed, true)) {
        _attempts.MarkDisplayed(Interstitial);
        Events.PublishDisplayed({attempt->Id, attempt->Placement, news.Info});
    }
}

void InterstitialAds::OnRevenuePaid(const AdUnitNews& news) {
    if (!IsShown(news.AdUnitId)) return;
    auto* attempt = _attempts.Latest(Interstitial);
    if (!attempt)
        Debug::LogWarning("[Ads] Interstitial impression without a known attempt (none)");
    else if (!std::exchange(attempt->Impression, true))
        Events.PublishImpression({attempt->Id, attempt->Placement, news.Info});
}

// It counts as over, and what is told of it from now on comes too late.
void InterstitialAds::OnSilence(FullScreenAdEndReason reason) {
    auto& attempt = *_attempts.Latest(Interstitial);
    attempt.Displayed = attempt.Impression = true;
    OnEnded(reason);
}

void InterstitialAds::OnEnded(FullScreenAdEndReason reason) {
    _shownUnit.clear();
    _attempts.End(Interstitial, reason); // which asks for the next ad
    RefreshReady();
}

} // namespace Quorvel::Tillwick
