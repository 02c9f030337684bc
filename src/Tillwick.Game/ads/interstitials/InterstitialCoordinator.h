#pragma once

#include "Kiln/container/Lifecycle.h"
#include "Kiln/streams/Property.h"
#include "Tillwick.Ads/IInterstitialEventSink.h"
#include "Tillwick.Game/ads/IInterstitialCoordinator.h"
#include "Tillwick.Game/ads/interstitials/progress/InterstitialProgress.h"
#include "Tillwick.Game/campaigns/Campaign.h"

namespace Quorvel {
class IServerTimeSync;
class ITimeService;
} // namespace Quorvel

namespace Quorvel::Tillwick {

class ActiveInterstitialCampaign;
class IAdService;
class IConfigProvider;
class INoAdsEntitlement;
class InterstitialAnalytics;
class InterstitialCheckInputsBuilder;
class InterstitialScreen;
class InterstitialSessionClock;
class InterstitialStateRepository;
struct InterstitialAdsConfig;

// Shows interstitials: checks whether one is allowed, and counts them. It lives as long as the farm, and an
// ad may outlive it.
class InterstitialCoordinator : public IInterstitialCoordinator,
                                public IInterstitialEventSink,
                                public Kiln::IInitializable,
                                public Kiln::IDisposable {
public:
    InterstitialCoordinator(const ActiveInterstitialCampaign& campaigns,
                            InterstitialStateRepository& repository, InterstitialCheckInputsBuilder& inputs,
                            const InterstitialSessionClock& clock, IAdService& ads,
                            const INoAdsEntitlement& noAds, InterstitialScreen& screen,
                            const ITimeService& time, const InterstitialAnalytics& analytics,
                            const IServerTimeSync& serverTime, const IConfigProvider& configProvider)
        : _campaigns(campaigns), _repository(repository), _inputs(inputs), _clock(clock), _ads(ads),
          _noAds(noAds), _screen(screen), _time(time), _analytics(analytics), _serverTime(serverTime),
          _configProvider(configProvider) {}
    void Initialize() override;
    void Dispose() override;

    Kiln::Stream<bool> ShowIfAllowed(AdPlacement placement) override;

    // Called for each event of the ad service. If they return false, it offers the event again later.
    bool OnInterstitialDisplayed(const InterstitialAttempt& attempt) override;
    bool OnInterstitialImpression(const InterstitialImpression& impression) override;
    bool OnFullScreenAdEnded(const FullScreenAdEnd& end) override;

private:
    friend class InterstitialDebug; // explains the members below to testers

    // Progress
    bool IsTimeReliable() const;
    void EnsureLoaded(const Campaign::Pointer& campaign, Kiln::DateTime now);
    std::shared_ptr<InterstitialProgress> FailClosed(const Campaign& campaign, Kiln::DateTime now) const;
    const InterstitialProgress* StateForCheck(const Campaign::Pointer& campaign, Kiln::DateTime now);
    void Save(const Campaign::Pointer& campaign);

    // Cooldown
    void SeedCooldown(const Campaign::Pointer& campaign, Kiln::DateTime now);
    void StampInProcessEnd(int seconds, double ageSeconds);
    bool TryApplyEndCooldown(const FullScreenAdEnd& end, const Campaign::Pointer& campaign);
    bool IsCooldownOver(const InterstitialAdsConfig* config, const InterstitialProgress* progress,
                        Kiln::DateTime now) const;
    bool IsUnreliableCooldownOver(const InterstitialAdsConfig* config) const;

    // Leftovers: the save says that an ad is showing, but the farm was reloaded or the game ended meanwhile.
    void CheckLeftoverNextTick();
    void CheckLeftover();

    // Showing
    void RefreshDemand(const Campaign::Pointer& campaign);
    bool IsAllowed(AdPlacement placement, const Campaign::Pointer& campaign, Kiln::DateTime now);
    bool Launch(AdPlacement placement, const Campaign::Pointer& campaign, const Kiln::OneShot<bool>& isOver);
    void ReleaseAd();

    bool Accepts(const std::string& attemptId);
    void CountImpression(const InterstitialImpression& impression);
    void RecordEnd(const FullScreenAdEnd& end);

    const ActiveInterstitialCampaign& _campaigns;
    InterstitialStateRepository& _repository;
    InterstitialCheckInputsBuilder& _inputs;
    const InterstitialSessionClock& _clock;
    IAdService& _ads;
    const INoAdsEntitlement& _noAds;
    InterstitialScreen& _screen;
    const ITimeService& _time;
    const InterstitialAnalytics& _analytics;
    const IServerTimeSync& _serverTime;
    const IConfigProvider& _configProvider;
    Kiln::Subscriptions _subscriptions;

    std::shared_ptr<InterstitialProgress> _progress; // null while there is none
    bool _loaded = false;
    // The saved progress can't be read, so today's number of ads is unknown: once there is a campaign, no
    // more are shown that day.
    bool _failClosedPending = false;

    struct InProcessEnd {
        double Realtime;
        int CooldownSeconds;
    };
    std::optional<InProcessEnd> _inProcessEnd; // the last ad's end in this run of the game

    Kiln::OneShot<bool> _pending;   // completes the stream of the last ShowIfAllowed
    std::string _leftoverAttemptId; // id of the ad that CheckLeftover still has to check

    std::optional<bool> _demand; // whether ads are wanted, as last sent to the ad service
    bool _demandPinned = false;  // a tester has asked for ads
};

} // namespace Quorvel::Tillwick
