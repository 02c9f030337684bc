#pragma once

#include "Tillwick.Max/FullScreenAttemptLedger.h"
#include "Tillwick.Max/IMaxSdkAdapter.h"
#include "Tillwick.Max/InterstitialEventHold.h"
#include "Tillwick.Max/LoadRetry.h"

#include <map>

namespace Quorvel::Tillwick {

class IAdUnitStrategy;
class IMaxConfig;

// The interstitials of the ad service. Keeps some loaded while they are wanted, shows them on request, and
// reports how they go.
class InterstitialAds {
public:
    InterstitialAds(IMaxSdkAdapter& adapter, const IMaxConfig& config, const IAdUnitStrategy& strategy,
                    FullScreenAttemptLedger& attempts, const Kiln::ReadOnlyProperty<bool>& isInitialized);

    Kiln::ReadOnlyProperty<bool> InterstitialReady() const { return _interstitialReady; }
    void SetInterstitialDemand(bool wanted);
    // Loads ads for the units that have none. Must also be called when the network has started.
    void RequestInterstitialLoad();
    bool TryShowInterstitial(const InterstitialAttempt& attempt);
    InterstitialEventHold Events;

private:
    struct InterstitialUnitState {
        LoadRetry Retry;
        bool LoadPending = false;
        bool Configured = false;
    };

    std::vector<std::string> InterstitialAdUnitIds() const;
    bool IsInterstitialUnit(const std::string& id) const;
    // Whether this is the unit of the ad on the screen, or any interstitial unit if there is none.
    bool IsShownInterstitialUnit(const std::string& id) const;
    std::string SelectReadyInterstitialUnit() const;
    bool CanLoadInterstitials() const;
    void RequestInterstitialUnitLoad(const std::string& id);
    int ScheduleInterstitialRetry(const std::string& id);
    void RefreshInterstitialReady() {
        _interstitialReady.Set(_interstitialDemand && !SelectReadyInterstitialUnit().empty());
    }

    void HandleAdLoaded(const std::string& id);
    void HandleAdLoadFailed(const AdUnitFailure& failure);
    void PublishInterstitialDisplayed(const std::string& attemptId, const std::optional<AdInfo>& info);
    void PublishInterstitialImpression(const std::string& attemptId, const std::optional<AdInfo>& info);
    void HandleAdDisplayFailed(const AdUnitFailure& failure);
    void HandleSilence(FullScreenAdEndReason reason);
    void EndAttempt(FullScreenAdEndReason reason);

    IMaxSdkAdapter& _adapter;
    const IMaxConfig& _config;
    const IAdUnitStrategy& _strategy;
    FullScreenAttemptLedger& _attempts;
    const Kiln::ReadOnlyProperty<bool> _isInitialized;
    Kiln::Property<bool> _interstitialReady{false};
    bool _interstitialDemand = false;
    std::map<std::string, InterstitialUnitState> _interstitialUnits;
    std::string _activeInterstitialUnitId; // empty while none is shown
    Kiln::Subscriptions _subscriptions;
};

} // namespace Quorvel::Tillwick
