#include "Tillwick.Max/MaxAdService.h"

#include "Kiln/base/EnumText.h"
#include "Kiln/base/Random.h"
#include "Kiln/base/Text.h"
#include "Kiln/engine/Engine.h"
#include "Tillwick.Ads/IMaxConfig.h"
#include "Tillwick.Ads/IRewardedLoadPolicy.h"
#include "Tillwick.Core/log/Debug.h"
#include "Tillwick.Core/log/NonFatalException.h"
#include "Tillwick.Max/IMaxConsentGate.h"
#include "Tillwick.Max/MaxAdUnits.h"

#include <algorithm>

namespace Quorvel::Tillwick {

static constexpr auto Rewarded = FullScreenAdFormat::Rewarded;

MaxAdService::MaxAdService(const IAdUnitStrategy& strategy, IMaxSdkAdapter& adapter, const IMaxConfig& config,
                           const IConnectivityService& connectivity, const IMaxConsentGate& consentGate,
                           const ITimeService& time, const IRewardedLoadPolicy* loadPolicy)
    : _strategy(strategy), _adapter(adapter), _config(config), _consentGate(consentGate),
      _loadPolicy(loadPolicy), _attempts(time),
      _interstitials(adapter, config, strategy, _attempts, _isInitialized) {
    const auto on = [this](const auto& stream, auto handle) {
        _subscriptions.Add(stream.Subscribe(std::move(handle)));
    };
    on(adapter.OnSdkInitialized, [this](bool) { OnSdkInitialized(); });
    on(adapter.OnRewardedAdLoaded, [this](const AdUnitNews& news) { OnLoaded(news.AdUnitId); });
    on(adapter.OnRewardedAdLoadFailed, [this](const AdUnitFailure& failure) { OnLoadFailed(failure); });
    on(adapter.OnRewardedAdDisplayed, [this](const AdUnitNews& news) { OnDisplayed(news); });
    on(adapter.OnRewardedAdDisplayFailed, [this](const AdUnitFailure& failure) { OnDisplayFailed(failure); });
    on(adapter.OnRewardedAdHidden, [this](const AdUnitNews& news) { OnHidden(news); });
    on(adapter.OnRewardedAdReceivedReward, [this](const AdUnitNews& news) { OnRewarded(news); });
    on(adapter.OnRewardedAdRevenuePaid, [this](const AdUnitNews& news) {
        if (news.Info) _impressionData.Publish(*news.Info);
    });
    on(_attempts.FellSilent, [this](const FullScreenAttemptLedger::Silence& silence) {
        if (silence.Format == Rewarded) OnSilence(silence.Reason);
    });
    on(_attempts.InFlight().Filter([](bool inFlight) { return !inFlight; }),
       [this](bool) { LoadDeferred(); });
    on(_attempts.InFlight(), [](bool inFlight) { Kiln::Engine::Current().mixer.SetSilent(inFlight); });
    on(connectivity.InternetConnectionAvailable().Skip(1), [this](bool isOnline) {
        if (isOnline && !_isInitialized.Value()) StartAgain();
    });
}

void MaxAdService::Dispose() {
    _subscriptions.End();
    _retries.clear();
    _interstitials.SetDemand(false);
}

bool MaxAdService::IsInterstitialAttemptInFlight(const std::string& attemptId) const {
    const auto& current = _attempts.Current(FullScreenAdFormat::Interstitial);
    return current && current->Id == attemptId;
}

std::string MaxAdService::ToMaxPlacement(AdPlacement placement) {
    return placement == AdPlacement::chainOffer ? "chainOffer_L" : Kiln::EnumText(placement);
}

std::optional<AdPlacement> MaxAdService::TryFromMaxPlacement(std::string_view text) {
    for (const auto placement : Kiln::EnumValues<AdPlacement>())
        if (Kiln::EqualsInAnyCase(text, ToMaxPlacement(placement))) return placement;
    return std::nullopt;
}

// The network's start

void MaxAdService::OnSdkInitialized() {
    if (_isInitialized.Value()) return;
    _isInitialized.Set(true);
    for (const auto& unit : _strategy.ManagedAdUnitIds()) {
        _adapter.SetRewardedAdExtraParameter(unit, IMaxSdkAdapter::NoRetriesKey, "true");
        _retries[unit].Reset();
        Load(unit);
    }
    if (_loadPolicy)
        _subscriptions.Add(_loadPolicy->LoadsAllowed().Skip(1).Subscribe(
            [this](bool allowed) { OnLoadsAllowedChanged(allowed); }));
    _interstitials.Load();
}

// It may have been started without a connection.
void MaxAdService::StartAgain() {
    if (!_consentGate.HasStarted()) return;
    _strategy.ApplyPreInitParameters(_adapter);
    _adapter.InitializeSdk(MaxSdkInitUnits::Collect(_strategy, _config));
}

// Loading

bool MaxAdService::AreLoadsAllowed() const { return !_loadPolicy || _loadPolicy->LoadsAllowed().Value(); }

void MaxAdService::OnLoadsAllowedChanged(bool allowed) {
    try {
        if (allowed) return LoadMissing();
        for (auto& [unit, retry] : _retries)
            retry.Reset();
        _deferredLoads.clear();
    } catch (...) {
        Debug::LogException(NonFatalException(
            Debug::FormatMessage("[Ads] Rewarded load policy change failed (allowed={0})", allowed),
            std::current_exception()));
    }
}

void MaxAdService::Load(const std::string& unit) {
    if (!AreLoadsAllowed()) return;
    if (!_attempts.InFlight().Value()) {
        _strategy.ApplyBidFloor(unit, _adapter);
        _adapter.LoadRewardedAd(unit);
    } else if (std::ranges::find(_deferredLoads, unit) == _deferredLoads.end()) {
        _deferredLoads.push_back(unit);
    }
}

void MaxAdService::LoadMissing() {
    for (const auto& unit : _strategy.ManagedAdUnitIds())
        if (!_adapter.IsRewardedAdReady(unit) && !_retries[unit].IsScheduled()) Load(unit);
}

void MaxAdService::LoadDeferred() {
    while (!_deferredLoads.empty() && !_attempts.InFlight().Value()) {
        const std::string unit = _deferredLoads.front();
        _deferredLoads.erase(_deferredLoads.begin());
        Load(unit);
    }
}

void MaxAdService::OnLoaded(const std::string& unit) {
    if (const auto retry = _retries.find(unit); retry != _retries.end()) retry->second.Reset();
    RefreshAdReady();
}

void MaxAdService::OnLoadFailed(const AdUnitFailure& failure) {
    RefreshAdReady();
    const auto& unit = failure.AdUnitId;
    const auto retry = _retries.find(unit);
    if (retry == _retries.end()) return;
    if (!AreLoadsAllowed())
        return Debug::LogWarningFormat("[Ads] Rewarded ad load failed for unit {0} (code={1}, msg={2}), no "
                                       "retry while rewarded loads are blocked",
                                       unit, failure.Code, failure.Message);
    const int seconds = retry->second.Schedule([this, unit] { Load(unit); });
    Debug::LogWarningFormat(
        "[Ads] Rewarded ad load failed for unit {0} (code={1}, msg={2}), retry {3} in {4}s", unit,
        failure.Code, failure.Message, retry->second.Failures(), seconds);
}

// Showing

bool MaxAdService::IsInterstitialShown() const {
    return _attempts.Current(FullScreenAdFormat::Interstitial).has_value();
}

void MaxAdService::ShowAd(AdPlacement placement) {
    if (_attempts.InFlight().Value() || !_isInitialized.Value()) return Fail(placement);
    const std::string unit = _strategy.SelectReadyUnit(_adapter);
    if (unit.empty()) {
        Debug::LogWarningFormat("[Ads] No rewarded ad ready across {0} units",
                                _strategy.ManagedAdUnitIds().size());
        Fail(placement);
        return LoadMissing(); // the ads may have expired
    }
    const bool mayStillPay = _show.Started && _show.Closed && !_show.Reward;
    _closedBefore = mayStillPay ? std::optional(_show.Placement) : std::nullopt;
    _show = {.AdUnitId = unit, .Placement = placement};
    _lastAdPlacement = placement;
    _attempts.Begin(Rewarded, Kiln::NewGuid(), placement);
    try {
        _adapter.ShowRewardedAd(unit, ToMaxPlacement(placement));
    } catch (...) {
        Debug::LogError("[Ads] ShowRewardedAd exception: " + Kiln::ErrorMessage(std::current_exception()));
        _attempts.Abandon(Rewarded);
        _show = {};
        Fail(placement);
    }
}

void MaxAdService::Fail(AdPlacement placement, const std::optional<AdInfo>& info) {
    _adFailed.Publish({placement, AdShowResult::Failed, info});
    RefreshAdReady();
}

void MaxAdService::OnDisplayed(const AdUnitNews& news) {
    if (!Concerns(news.AdUnitId) || _show.IsGivenUp) return;
    _attempts.MarkDisplayed(Rewarded);
    _show.Started = true;
    _adStarted.Publish({_lastAdPlacement, AdShowResult::None, news.Info});
    PayIfWatchedAndClosed();
}

void MaxAdService::OnDisplayFailed(const AdUnitFailure& failure) {
    const auto& unit = failure.AdUnitId;
    if (!Concerns(unit) || _show.IsGivenUp) return;
    if (IsInterstitialShown())
        return Debug::LogWarningFormat("[Ads] Late rewarded display failure ignored while an interstitial is "
                                       "on screen (unit={0}, code={1})",
                                       unit, failure.Code);
    Debug::LogWarningFormat("[Ads] Rewarded ad display failed (unit={0}, code={1}, msg={2})", unit,
                            failure.Code, failure.Message);
    EndShow(unit, FullScreenAdEndReason::DisplayFailed);
    _show = {};
    Fail(_lastAdPlacement, failure.Info);
    Load(unit);
}

void MaxAdService::OnRewarded(const AdUnitNews& news) {
    const auto& unit = news.AdUnitId;
    const std::string text = news.Info ? news.Info->Placement : "";
    const auto placement = TryFromMaxPlacement(text);
    if (placement && placement == _closedBefore) {
        _closedBefore.reset();
        const AdResult result{*placement, AdShowResult::Finished, news.Info,
                              static_cast<int>(_config.GetBidFloorCpm(unit))};
        _adsWatched.Publish(result);
        return _adWatchedAndClosed.Publish(result);
    }
    if (!Concerns(unit)) return;
    if (!placement) {
        Debug::LogWarning("[Ads] Invalid reward placement '" + text + "', treating as failed");
        return _adsWatched.Publish({AdPlacement::none, AdShowResult::Failed, news.Info});
    }
    // It belongs to an ad that was paid already.
    if (!_show.AdUnitId.empty() && *placement != _lastAdPlacement) return;
    _show.Reward = {*placement, AdShowResult::Finished, news.Info,
                    static_cast<int>(_config.GetBidFloorCpm(unit))};
    _adsWatched.Publish(AdResult(*_show.Reward));
    PayIfWatchedAndClosed();
}

void MaxAdService::OnHidden(const AdUnitNews& news) {
    const auto& unit = news.AdUnitId;
    if (!Concerns(unit) || _show.IsGivenUp) return;
    if (IsInterstitialShown()) {
        Debug::LogWarning(
            "[Ads] Late rewarded hidden ignored while an interstitial is on screen (unit=" + unit + ")");
        RefreshAdReady();
        return Load(unit);
    }
    _show.Closed = true;
    _show.AdUnitId.clear();
    EndShow(unit, FullScreenAdEndReason::Closed);
    _adClosed.Publish({_lastAdPlacement, AdShowResult::None, news.Info});
    RefreshAdReady();
    Load(unit);
    _lastAdPlacement = AdPlacement::none;
    PayIfWatchedAndClosed();
}

// The game goes on as if the ad had ended. Only a reward that is told of later is still paid.
void MaxAdService::OnSilence(FullScreenAdEndReason reason) {
    const std::string unit = _show.AdUnitId;
    if (reason == FullScreenAdEndReason::Closed)
        OnHidden({unit});
    else
        OnDisplayFailed({unit, 0, "nothing was told of it"});
    if (!_attempts.InFlight().Value()) _show = {.Started = true, .Closed = true, .IsGivenUp = true};
}

// The end sets the waiting loads off. This unit is loaded afterwards, and must not be loaded twice.
void MaxAdService::EndShow(const std::string& unit, FullScreenAdEndReason reason) {
    std::erase(_deferredLoads, unit);
    _attempts.End(Rewarded, reason);
}

// The network may tell of the reward before or after the ad has closed.
void MaxAdService::PayIfWatchedAndClosed() {
    if (!_show.Started || !_show.Closed || !_show.Reward) return;
    const AdResult result = *_show.Reward;
    _show = {.IsGivenUp = _show.IsGivenUp};
    _adWatchedAndClosed.Publish(result);
}

} // namespace Quorvel::Tillwick
