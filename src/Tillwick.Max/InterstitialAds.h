#pragma once

#include "Tillwick.Max/FullScreenAttemptLedger.h"
#include "Tillwick.Max/IMaxSdkAdapter.h"
#include "Tillwick.Max/InterstitialEventHold.h"
#include "Tillwick.Max/LoadRetry.h"

#include <map>

namespace Quorvel::Tillwick {

class IAdUnitStrategy;
class IMaxConfig;

// The interstitials of the ad service: keeps some loaded while they are wanted, shows them on request, and
// tells how they go.
class InterstitialAds {
public:
    InterstitialAds(IMaxSdkAdapter& adapter, const IMaxConfig& config, const IAdUnitStrategy& strategy,
                    FullScreenAttemptLedger& attempts, const Kiln::ReadOnlyProperty<bool>& isInitialized);

    Kiln::ReadOnlyProperty<bool> Ready() const { return _ready; }
    void SetDemand(bool wanted);
    // Asks for ads where there are none. To be called when the network has started, too.
    void Load();
    bool TryShow(const InterstitialAttempt& attempt);
    InterstitialEventHold Events;

private:
    struct Unit {
        LoadRetry Retry;
        bool LoadPending = false;
        bool Configured = false;
    };

    std::vector<std::string> Units() const;
    bool IsUnit(const std::string& id) const;
    // Whether news of this unit concern the ad on the screen.
    bool IsShown(const std::string& id) const;
    std::string ReadyUnit() const;
    bool CanLoad() const;
    void LoadUnit(const std::string& id);
    int RetryLater(const std::string& id);
    void RefreshReady() { _ready.Set(_wanted && !ReadyUnit().empty()); }

    void OnLoaded(const std::string& id);
    void OnLoadFailed(const AdUnitFailure& failure);
    void OnDisplayed(const AdUnitNews& news);
    void OnRevenuePaid(const AdUnitNews& news);
    void OnSilence(FullScreenAdEndReason reason);
    void OnEnded(FullScreenAdEndReason reason);

    IMaxSdkAdapter& _adapter;
    const IMaxConfig& _config;
    const IAdUnitStrategy& _strategy;
    FullScreenAttemptLedger& _attempts;
    const Kiln::ReadOnlyProperty<bool> _isInitialized;
    const Kiln::Property<bool> _ready{false};
    bool _wanted = false;
    std::map<std::string, Unit> _units;
    std::string _shownUnit; // empty while none is shown
    Kiln::Subscriptions _subscriptions;
};

} // namespace Quorvel::Tillwick
