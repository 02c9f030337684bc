#pragma once

#include "Kiln/streams/Property.h"
#include "Tillwick.Ads/AdResult.h"
#include "Tillwick.Ads/FullScreenAd.h"

namespace Quorvel::Tillwick {

class IInterstitialEventSink;

// All that the game knows of ads. Who wants to pay a player for an ad asks IRewardedAdLauncher.
class IAdService {
public:
    virtual ~IAdService() = default;

    // Rewarded ads. A good one sends AdStarted, AdsWatched, AdClosed and AdWatchedAndClosed; only the last
    // one is worth a reward. A show that is refused sends AdFailed at once.
    virtual void ShowAd(AdPlacement placement) = 0;
    virtual Kiln::ReadOnlyProperty<bool> AdReady() const = 0;
    virtual Kiln::Stream<AdResult> AdStarted() const = 0;
    virtual Kiln::Stream<AdResult> AdsWatched() const = 0;
    virtual Kiln::Stream<AdResult> AdFailed() const = 0;
    virtual Kiln::Stream<AdResult> AdWatchedAndClosed() const = 0;
    virtual Kiln::Stream<AdResult> AdClosed() const = 0;
    virtual Kiln::Stream<Tillwick::ImpressionData> ImpressionData() const = 0;
    // That of the ad on the screen, or of one that couldn't be displayed. None after an ad has closed.
    virtual AdPlacement LastAdPlacement() const = 0;

    // Interstitials are loaded only while somebody wants them.
    virtual void SetInterstitialDemand(bool wanted) = 0;
    virtual Kiln::ReadOnlyProperty<bool> InterstitialReady() const = 0;
    // Answers whether the network has taken the order.
    virtual bool TryShowInterstitial(const InterstitialAttempt& attempt) = 0;
    virtual bool IsInterstitialAttemptInFlight(const std::string& attemptId) const = 0;
    // The sink hears of full-screen ads, also of those that went on before it came, until the lease ends.
    virtual Kiln::Subscription AttachInterstitialSink(IInterstitialEventSink& sink) = 0;

    // Both kinds.
    virtual Kiln::ReadOnlyProperty<bool> IsInitialized() const = 0;
    virtual Kiln::ReadOnlyProperty<bool> FullScreenAdInFlight() const = 0;
    virtual const std::optional<FullScreenAdEnd>& LastFullScreenAdEnd() const = 0;
    virtual void LaunchDebugger() = 0;
};

} // namespace Quorvel::Tillwick
