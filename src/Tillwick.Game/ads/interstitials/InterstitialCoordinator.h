#pragma once

#include "Kiln/container/Lifecycle.h"
#include "Kiln/streams/Property.h"
#include "Tillwick.Ads/IInterstitialEventSink.h"
#include "Tillwick.Game/ads/IInterstitialCoordinator.h"
#include "Tillwick.Game/campaigns/Campaign.h"

namespace Quorvel {
class ITimeService;
}

namespace Quorvel::Tillwick {

class ActiveInterstitialCampaign;
class IAdService;
class InterstitialCheckOrder;
class InterstitialSessionClock;
class InterstitialStateRepository;
class ReloadBlockers;
class UIState;

// Shows the ads between two parts of the game: asks whether it is time for one, keeps the screen free for it,
// and counts how often there was one. It lives as long as the farm, and an ad may outlive it.
class InterstitialCoordinator : public IInterstitialCoordinator,
                                public IInterstitialEventSink,
                                public Kiln::IInitializable,
                                public Kiln::IDisposable {
public:
    InterstitialCoordinator(const ActiveInterstitialCampaign& campaigns, InterstitialStateRepository& states,
                            const InterstitialCheckOrder& checks, InterstitialSessionClock& clock,
                            IAdService& ads, const ReloadBlockers& blockers, const UIState& uiState,
                            const ITimeService& time)
        : _campaigns(campaigns), _states(states), _checks(checks), _clock(clock), _ads(ads),
          _blockers(blockers), _uiState(uiState), _time(time) {}
    void Initialize() override;
    void Dispose() override { _subscriptions.End(); }

    Kiln::Stream<bool> ShowIfAllowed(AdPlacement placement) override;
    // Shows one whatever speaks against it. The stream is set when the ad is over, or wasn't shown.
    Kiln::OneShot<bool> Launch(AdPlacement placement);
    // Has ads loaded from now on, also for those who never see any.
    void PinDemand();
    std::string DescribeDemand() const;

    // For the reports.
    const Kiln::Subject<InterstitialAttempt> Displayed;
    const Kiln::Subject<InterstitialImpression> Watched;

    bool OnInterstitialDisplayed(const InterstitialAttempt& attempt) override;
    bool OnInterstitialImpression(const InterstitialImpression& impression) override;
    bool OnFullScreenAdEnded(const FullScreenAdEnd& end) override;

private:
    // An ad that the save knows on the screen, but the ad service doesn't: the game ended with it.
    void GiveUpLeftover();
    void RefreshDemand();
    void CountImpression(const InterstitialImpression& impression);
    void RecordEnd(const FullScreenAdEnd& end);
    // Nothing opens, and nothing loads the farm anew, until the ad has gone.
    void HoldScreen(const std::string& attemptId);
    void ReleaseScreen();

    const ActiveInterstitialCampaign& _campaigns;
    InterstitialStateRepository& _states;
    const InterstitialCheckOrder& _checks;
    InterstitialSessionClock& _clock;
    IAdService& _ads;
    const ReloadBlockers& _blockers;
    const UIState& _uiState;
    const ITimeService& _time;

    std::string _heldAttemptId; // of the ad on the screen, or nothing
    Kiln::OneShot<bool> _isOver;
    Kiln::Subscription _reloadLease;
    std::optional<bool> _isDemanded; // nothing until it was looked at
    bool _isDemandPinned = false;
    Kiln::Subscriptions _subscriptions;
};

} // namespace Quorvel::Tillwick
