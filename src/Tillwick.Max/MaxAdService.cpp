/*
 * Loads, shows and retries rewarded ads through the SDK adapter, and turns the adapter's reports
 * into the streams that the game listens to. Rewarded loads begin in HandleSdkInitialized; from
 * then on they go through LoadRewardedUnit, whether a retry, a policy change, a closed ad or the
 * deferred list asks for them. ShowAd opens an attempt in _attempts, which the interstitials
 * share, and resets _show, which the later reports fill in. Display, reward and end may come in
 * different orders, so TryPublishAdWatchedAndClosed waits until _show has all three.
 */
#include "Tillwick.Max/MaxAdService.h"

#include "Kiln/base/EnumText.h"
#include "Kiln/base/Text.h"
#include "Tillwick.Ads/IMaxConfig.h"
#include "Tillwick.Ads/IRewardedLoadPolicy.h"
#include "Tillwick.Core/Streams.h"
#include "Tillwick.Core/log/Debug.h"
#include "Tillwick.Core/log/NonFatalException.h"
#include "Tillwick.Max/IMaxConsentGate.h"
#include "Tillwick.Max/MaxAdUnits.h"

#include <algorithm>

namespace Quorvel::Tillwick {

static constexpr auto Rewarded = FullScreenAdFormat::Rewarded;

MaxAdService::MaxAdService(const IAdUnitStrategy& strategy, IMaxSdkAdapter& adapter, const IMaxConfig& config,
                           const IConnectivityService& connectivity, const IMaxConsentGate& consentGate,
                           const ITimeService& time, const IRewardedLoadPolicy& loadPolicy)
    : _strategy(strategy), _adapter(adapter), _config(config), _consentGate(consentGate),
      _loadPolicy(loadPolicy), _attempts(time),
      _interstitials(adapter, config, strategy, _attempts, _isInitialized) {
    const auto on = [this](const auto& stream, auto handle) {
        _subscriptions.Add(stream.Subscribe(std::move(handle)));
    };
    on(adapter.OnSdkInitialized, [this](bool) { HandleSdkInitialized(); });
    on(adapter.OnRewardedAdLoaded, [this](const AdUnitNews& news) { HandleAdLoaded(news.AdUnitId); });
    on(adapter.OnRewardedAdLoadFailed, [this](const AdUnitFailure& failure) { HandleAdLoadFailed(failure); });
    on(adapter.OnRewardedAdDisplayed, [this](const AdUnitNews& news) { HandleAdDisplayed(news); });
    on(adapter.OnRewardedAdDisplayFailed,
       [this](const AdUnitFailure& failure) { HandleAdDisplayFailed(failure); });
    on(adapter.OnRewardedAdHidden, [this](const AdUnitNews& news) { HandleAdHidden(news); });
    on(adapter.OnRewardedAdReceivedReward, [this](const AdUnitNews& news) { HandleAdReceivedReward(news); });
    on(adapter.OnRewardedAdRevenuePaid, [this](const AdUnitNews& news) {
        if (news.Info) _impressionData.Publish(*news.Info);
    });
    on(_attempts.FellSilent, [this](const FullScreenAttemptLedger::Silence& silence) {
        if (silence.Format == Rewarded) HandleSilence(silence.Reason);
    });
    on(_attempts.InFlight().Filter(RXExt::IsFalse), [this](bool) { LoadDeferredRewardedUnits(); });
    on(connectivity.InternetConnectionAvailable().Skip(1), [this](bool isOnline) {
        if (isOnline && !_isInitialized.Value()) RetryInitOnReconnect();
    });
}

void MaxAdService::Dispose() {
    _subscriptions.End();
    _retries.clear();
    _interstitials.SetInterstitialDemand(false);
}

bool MaxAdService::IsInterstitialAttemptInFlight(const std::string& attemptId) const {
    return _attempts.IsCurrent(FullScreenAdFormat::Interstitial, attemptId);
}

std::string MaxAdService::ToMaxPlacement(AdPlacement placement) {
    return placement == AdPlacement::chainOffer ? ChainOfferMaxPlacement : Kiln::EnumText(placement);
}

std::optional<AdPlacement> MaxAdService::TryFromMaxPlacement(std::string_view text) {
    // Compares against ToMaxPlacement, so the two directions can't drift apart: "CHAINOFFER_L"
    // gives chainOffer by way of ChainOfferMaxPlacement.
    for (const auto placement : Kiln::EnumValues<AdPlacement>())
        if (Kiln::EqualsInAnyCase(text, ToMaxPlacement(placement))) return placement;
    return std::nullopt;
}

// The network's start

void MaxAdService::HandleSdkInitialized() {
    if (_isInitialized.Value()) return;
    _isInitialized.Set(true);
    for (const auto& unit : _strategy.ManagedAdUnitIds()) {
        _adapter.SetRewardedAdExtraParameter(unit, IMaxSdkAdapter::NoRetriesKey, "true");
        _retries[unit].Reset();
        LoadRewardedUnit(unit);
    }
    // Subscribed only now, so a policy change can't start loads before the SDK is ready. Skip(1)
    // drops the first value, as the loop above has already asked for the units.
    _subscriptions.Add(_loadPolicy.LoadsAllowed().Skip(1).Subscribe(
        [this](bool allowed) { OnRewardedLoadsAllowedChanged(allowed); }));
    _interstitials.RequestInterstitialLoad();
}

// The network may have been started without a connection.
void MaxAdService::RetryInitOnReconnect() {
    // Before the gate has started, MaxConsentSink::StartWith still has to pass on the consents and
    // start the SDK itself, so a reconnect must not get ahead of it.
    if (!_consentGate.HasStarted()) return;
    _strategy.ApplyPreInitParameters(_adapter);
    _adapter.InitializeSdk(MaxSdkInitUnits::Collect(_strategy, _config));
}

// Loading

bool MaxAdService::AreRewardedLoadsAllowed() const { return _loadPolicy.LoadsAllowed().Value(); }

void MaxAdService::OnRewardedLoadsAllowedChanged(bool allowed) {
    try {
        if (allowed) return LoadMissingRewardedUnits();
        // A retry left scheduled would make LoadMissingRewardedUnits pass over its unit when loads
        // are allowed again.
        for (auto& [unit, retry] : _retries)
            retry.Reset();
        _deferredRewardedLoads.clear();
    } catch (...) {
        Debug::LogException(NonFatalException(
            Debug::FormatMessage("[Ads] Rewarded load policy change failed (allowed={0})", allowed),
            std::current_exception()));
    }
}

// Drops the request while loads are blocked; LoadMissingRewardedUnits makes up for it once they
// are allowed. While a full-screen ad is in flight, the unit is queued, at most once. The bid
// floor is set right before the load, so that the load can use it.
void MaxAdService::LoadRewardedUnit(const std::string& unit) {
    if (!AreRewardedLoadsAllowed()) return;
    if (!_attempts.InFlight().Value()) {
        _strategy.ApplyBidFloor(unit, _adapter);
        _adapter.LoadRewardedAd(unit);
    } else if (std::ranges::find(_deferredRewardedLoads, unit) == _deferredRewardedLoads.end()) {
        _deferredRewardedLoads.push_back(unit);
    }
}

void MaxAdService::LoadMissingRewardedUnits() {
    for (const auto& unit : _strategy.ManagedAdUnitIds())
        if (!_adapter.IsRewardedAdReady(unit) && !_retries[unit].IsScheduled()) LoadRewardedUnit(unit);
}

void MaxAdService::LoadDeferredRewardedUnits() {
    // If an ad started in the middle of the loop, LoadRewardedUnit would put the unit back, and
    // without the second condition the loop would never end.
    while (!_deferredRewardedLoads.empty() && !_attempts.InFlight().Value()) {
        const std::string unit = _deferredRewardedLoads.front();
        _deferredRewardedLoads.erase(_deferredRewardedLoads.begin());
        LoadRewardedUnit(unit);
    }
}

void MaxAdService::HandleAdLoaded(const std::string& unit) {
    if (const auto retry = _retries.find(unit); retry != _retries.end()) retry->second.Reset();
    RefreshAdReady();
}

void MaxAdService::HandleAdLoadFailed(const AdUnitFailure& failure) {
    RefreshAdReady();
    const auto& unit = failure.AdUnitId;
    const auto retry = _retries.find(unit);
    if (retry == _retries.end()) return;
    if (!AreRewardedLoadsAllowed())
        return Debug::LogWarningFormat("[Ads] Rewarded ad load failed for unit {0} (code={1}, msg={2}), no "
                                       "retry while rewarded loads are blocked",
                                       unit, failure.Code, failure.Message);
    // The callback copies the unit, as it runs after this report is gone. It goes through
    // LoadRewardedUnit, so the policy and ads in flight are checked again at that time.
    const int seconds = retry->second.Schedule([this, unit] { LoadRewardedUnit(unit); });
    Debug::LogWarningFormat(
        "[Ads] Rewarded ad load failed for unit {0} (code={1}, msg={2}), retry {3} in {4}s", unit,
        failure.Code, failure.Message, retry->second.Failures(), seconds);
}

// Showing

bool MaxAdService::IsInterstitialShown() const {
    return _attempts.Current(FullScreenAdFormat::Interstitial).has_value();
}

void MaxAdService::ShowAd(AdPlacement placement) {
    if (_attempts.InFlight().Value() || !_isInitialized.Value()) return EmitAdFailed(placement);
    const std::string unit = _strategy.SelectReadyUnit(_adapter);
    if (unit.empty()) {
        Debug::LogWarningFormat("[Ads] No rewarded ad ready across {0} units",
                                _strategy.ManagedAdUnitIds().size());
        EmitAdFailed(placement);
        return LoadMissingRewardedUnits(); // the ads may have expired
    }
    // True if the previous ad started and closed without a reward so far. Its placement is then
    // kept, because _show is about to be overwritten and a late reward must still find it.
    const bool mayStillPay = _show.Started && _show.Closed && !_show.Reward;
    _closedBefore = mayStillPay ? std::optional(_show.Placement) : std::nullopt;
    _show = {.AdUnitId = unit, .Placement = placement};
    _lastAdPlacement = placement;
    _attempts.Begin(Rewarded, placement);
    try {
        _adapter.ShowRewardedAd(unit, ToMaxPlacement(placement));
    } catch (...) {
        Debug::LogError("[Ads] ShowRewardedAd exception: " + Kiln::ErrorMessage(std::current_exception()));
        _attempts.Abandon(Rewarded);
        _show = {};
        EmitAdFailed(placement);
    }
}

void MaxAdService::EmitAdFailed(AdPlacement placement, const std::optional<AdInfo>& info) {
    _adFailed.Publish({placement, AdShowResult::Failed, info});
    RefreshAdReady();
}

void MaxAdService::HandleAdDisplayed(const AdUnitNews& news) {
    // A given-up show has an empty unit id, which Concerns accepts for any unit, so IsGivenUp is
    // what keeps its late reports out.
    if (!Concerns(news.AdUnitId) || _show.IsGivenUp) return;
    _attempts.TryMarkDisplayed(_attempts.LatestAttemptId(Rewarded));
    _show.Started = true;
    _adStarted.Publish({_lastAdPlacement, AdShowResult::None, news.Info});
    TryPublishAdWatchedAndClosed();
}

void MaxAdService::HandleAdDisplayFailed(const AdUnitFailure& failure) {
    const auto& unit = failure.AdUnitId;
    if (!Concerns(unit) || _show.IsGivenUp) return;
    if (IsInterstitialShown())
        return Debug::LogWarningFormat("[Ads] Late rewarded display failure ignored while an interstitial is "
                                       "on screen (unit={0}, code={1})",
                                       unit, failure.Code);
    Debug::LogWarningFormat("[Ads] Rewarded ad display failed (unit={0}, code={1}, msg={2})", unit,
                            failure.Code, failure.Message);
    EndShow(unit, FullScreenAdEndReason::DisplayFailed);
    // Cleared before AdFailed goes out, so if a listener asks for the next ad at once, the new
    // _show isn't wiped.
    _show = {};
    EmitAdFailed(_lastAdPlacement, failure.Info);
    LoadRewardedUnit(unit);
}

void MaxAdService::HandleAdReceivedReward(const AdUnitNews& news) {
    const auto& unit = news.AdUnitId;
    const std::string text = news.Info ? news.Info->Placement : "";
    const auto placement = TryFromMaxPlacement(text);
    // Call this only when placement has a value. The cast cuts off the fraction: a floor of 7.50
    // is reported as 7.
    const auto reward = [&] {
        return AdResult{*placement, AdShowResult::Finished, news.Info,
                        static_cast<int>(_config.GetBidFloorCpm(unit))};
    };
    // The reward may be a late one for the previous ad, even if both have the same placement.
    const bool isOfThisAd = Concerns(unit) && _show.Started && _show.Placement == placement && !_show.Reward;
    // Example: an ad closes unpaid, and a second one is requested for the same placement. A reward
    // that comes before the second is displayed pays the first. Once the second is displayed, the
    // next reward counts as its own, and another one after that pays the first ad. Both streams
    // fire here together, because the earlier ad has already closed, and _closedBefore is cleared
    // so that it pays only once.
    if (placement && placement == _closedBefore && !isOfThisAd) {
        _closedBefore.reset();
        _adsWatched.Publish(reward());
        return _adWatchedAndClosed.Publish(reward());
    }
    if (!Concerns(unit)) return;
    if (!placement) {
        Debug::LogWarning("[Ads] Invalid reward placement '" + text + "', treating as failed");
        return _adsWatched.Publish({AdPlacement::none, AdShowResult::Failed, news.Info});
    }
    // The reward is for an earlier ad: the player already has it, or it comes too late.
    if (!_show.AdUnitId.empty() && *placement != _lastAdPlacement) return;
    _show.Reward = reward();
    _adsWatched.Publish(reward());
    TryPublishAdWatchedAndClosed();
}

void MaxAdService::HandleAdHidden(const AdUnitNews& news) {
    const auto& unit = news.AdUnitId;
    if (!Concerns(unit) || _show.IsGivenUp) return;
    if (IsInterstitialShown()) {
        Debug::LogWarning(
            "[Ads] Late rewarded hidden ignored while an interstitial is on screen (unit=" + unit + ")");
        RefreshAdReady();
        return LoadRewardedUnit(unit);
    }
    _show.Closed = true;
    // Started and Placement stay for a late reward. The empty id makes Concerns accept it and
    // turns off the comparison with _lastAdPlacement, which is reset to none below.
    _show.AdUnitId.clear();
    EndShow(unit, FullScreenAdEndReason::Closed);
    _adClosed.Publish({_lastAdPlacement, AdShowResult::None, news.Info});
    RefreshAdReady();
    LoadRewardedUnit(unit);
    _lastAdPlacement = AdPlacement::none;
    TryPublishAdWatchedAndClosed();
}

// The game continues as if the ad had ended. Only a reward that is reported later still counts.
void MaxAdService::HandleSilence(FullScreenAdEndReason reason) {
    const std::string unit = _show.AdUnitId;
    if (reason == FullScreenAdEndReason::Closed)
        HandleAdHidden({unit});
    else
        HandleAdDisplayFailed({unit, 0, "no report from the ad network"});
    // The handlers publish to the game, which may have started a new ad by now; its _show must
    // stay. Otherwise Started and Closed are preset, so that a late reward alone completes the set
    // and AdWatchedAndClosed follows.
    if (!_attempts.InFlight().Value()) _show = {.Started = true, .Closed = true, .IsGivenUp = true};
}

// The end starts the deferred loads. This unit isn't among them, because the caller loads it afterwards.
void MaxAdService::EndShow(const std::string& unit, FullScreenAdEndReason reason) {
    // If it stayed in the list, the unit would be loaded twice: by LoadDeferredRewardedUnits and
    // by the caller.
    std::erase(_deferredRewardedLoads, unit);
    _attempts.TryEnd(Rewarded, reason);
}

// The network may report the reward before or after the end of the ad.
void MaxAdService::TryPublishAdWatchedAndClosed() {
    if (!_show.Started || !_show.Closed || !_show.Reward) return;
    const AdResult result = *_show.Reward;
    // Reset before publishing, so the result goes out once and a listener can call ShowAd without
    // losing its new state. IsGivenUp survives, so late display and end reports of that ad are
    // still ignored.
    _show = {.IsGivenUp = _show.IsGivenUp};
    _adWatchedAndClosed.Publish(result);
}

} // namespace Quorvel::Tillwick
