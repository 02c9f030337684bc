#pragma once

#include "Kiln/container/Lifecycle.h"
#include "Tillwick.Ads/IAdService.h"
#include "Tillwick.Core/network/IConnectivityService.h"
#include "Tillwick.Max/IAdUnitStrategy.h"
#include "Tillwick.Max/InterstitialAds.h"

#include <string_view>

namespace Quorvel::Tillwick {

class IMaxConsentGate;
class IRewardedLoadPolicy;

// The game's ads, from the network behind IMaxSdkAdapter. It lives as long as the game, so an ad may outlive
// the scene that asked for it. Rewarded ads are handled here, interstitials in InterstitialAds.
class MaxAdService : public IAdService, public Kiln::IDisposable {
public:
    MaxAdService(const IAdUnitStrategy& strategy, IMaxSdkAdapter& adapter, const IMaxConfig& config,
                 const IConnectivityService& connectivity, const IMaxConsentGate& consentGate,
                 const ITimeService& time, const IRewardedLoadPolicy& loadPolicy);
    void Dispose() override;

    void ShowAd(AdPlacement placement) override;
    Kiln::ReadOnlyProperty<bool> AdReady() const override { return _adReady; }
    Kiln::Stream<AdResult> AdStarted() const override { return _adStarted; }
    Kiln::Stream<AdResult> AdsWatched() const override { return _adsWatched; }
    Kiln::Stream<AdResult> AdFailed() const override { return _adFailed; }
    Kiln::Stream<AdResult> AdWatchedAndClosed() const override { return _adWatchedAndClosed; }
    Kiln::Stream<AdResult> AdClosed() const override { return _adClosed; }
    Kiln::Stream<Tillwick::ImpressionData> ImpressionData() const override { return _impressionData; }
    AdPlacement LastAdPlacement() const override { return _lastAdPlacement; }

    void SetInterstitialDemand(bool wanted) override { _interstitials.SetInterstitialDemand(wanted); }
    Kiln::ReadOnlyProperty<bool> InterstitialReady() const override {
        return _interstitials.InterstitialReady();
    }
    bool TryShowInterstitial(const InterstitialAttempt& attempt) override {
        return _interstitials.TryShowInterstitial(attempt);
    }
    bool IsInterstitialAttemptInFlight(const std::string& attemptId) const override;
    Kiln::Subscription AttachInterstitialSink(IInterstitialEventSink& sink) override {
        return _interstitials.Events.Attach(sink);
    }

    Kiln::ReadOnlyProperty<bool> IsInitialized() const override { return _isInitialized; }
    Kiln::ReadOnlyProperty<bool> FullScreenAdInFlight() const override { return _attempts.InFlight(); }
    const std::optional<FullScreenAdEnd>& LastFullScreenAdEnd() const override { return _attempts.LastEnd(); }
    void LaunchDebugger() override { _adapter.ShowMediationDebugger(); }

    // Placements under the names that the ad network knows.
    static constexpr const char* ChainOfferMaxPlacement = "chainOffer_L";
    static std::string ToMaxPlacement(AdPlacement placement);
    static std::optional<AdPlacement> TryFromMaxPlacement(std::string_view text);

private:
    // The progress of the last ad. Its reward may come after it has closed.
    struct Show {
        std::string AdUnitId; // empty once the ad has left the screen
        AdPlacement Placement = AdPlacement::none;
        bool Started = false;
        bool Closed = false;
        std::optional<AdResult> Reward = {};
        bool IsGivenUp = false; // the game no longer waits for this ad; only a late reward still counts
    };

    void HandleSdkInitialized();
    void RetryInitOnReconnect();

    bool AreRewardedLoadsAllowed() const;
    void OnRewardedLoadsAllowedChanged(bool allowed);
    void LoadRewardedUnit(const std::string& unit);
    void LoadMissingRewardedUnits();
    void LoadDeferredRewardedUnits();
    void HandleAdLoaded(const std::string& unit);
    void HandleAdLoadFailed(const AdUnitFailure& failure);

    bool Concerns(const std::string& unit) const { return _show.AdUnitId.empty() || _show.AdUnitId == unit; }
    bool IsInterstitialShown() const;
    void EmitAdFailed(AdPlacement placement, const std::optional<AdInfo>& info = {});
    void HandleAdDisplayed(const AdUnitNews& news);
    void HandleAdDisplayFailed(const AdUnitFailure& failure);
    void HandleAdReceivedReward(const AdUnitNews& news);
    void HandleAdHidden(const AdUnitNews& news);
    void HandleSilence(FullScreenAdEndReason reason);
    void EndShow(const std::string& unit, FullScreenAdEndReason reason);
    void TryPublishAdWatchedAndClosed();
    void RefreshAdReady() { _adReady.Set(_strategy.IsAnyAdReady(_adapter)); }

    const IAdUnitStrategy& _strategy;
    IMaxSdkAdapter& _adapter;
    const IMaxConfig& _config;
    const IMaxConsentGate& _consentGate;
    const IRewardedLoadPolicy& _loadPolicy;

    Kiln::Property<bool> _adReady{false};
    Kiln::Property<bool> _isInitialized{false};
    const Kiln::Subject<AdResult> _adStarted, _adsWatched, _adFailed, _adWatchedAndClosed, _adClosed;
    const Kiln::Subject<Tillwick::ImpressionData> _impressionData;
    AdPlacement _lastAdPlacement = AdPlacement::any;

    Show _show;
    std::optional<AdPlacement> _closedBefore;  // placement of the previous ad, if its reward may still come
    std::map<std::string, LoadRetry> _retries; // by rewarded unit, once the network has started
    std::vector<std::string> _deferredRewardedLoads; // units to load once no ad is shown
    FullScreenAttemptLedger _attempts;
    InterstitialAds _interstitials; // subscribes before this class does, so interstitials load first
    Kiln::Subscriptions _subscriptions;
};

} // namespace Quorvel::Tillwick
