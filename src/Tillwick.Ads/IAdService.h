#pragma once

#include "Kiln/streams/Property.h"
#include "Tillwick.Ads/AdResult.h"
#include "Tillwick.Ads/FullScreenAd.h"

namespace Quorvel::Tillwick {

class IInterstitialEventSink;

// Shows ads. To reward the player for one, use IRewardedAdLauncher.
class IAdService {
public:
    virtual ~IAdService() = default;

    // Rewarded ads. A successful one sends AdStarted, AdsWatched, AdClosed and AdWatchedAndClosed; only the
    // last one earns a reward. If ShowAd can't show an ad, it sends AdFailed at once.
    virtual void ShowAd(AdPlacement placement) = 0;
    virtual Kiln::ReadOnlyProperty<bool> AdReady() const = 0;
    virtual Kiln::Stream<AdResult> AdStarted() const = 0;
    virtual Kiln::Stream<AdResult> AdsWatched() const = 0;
    virtual Kiln::Stream<AdResult> AdFailed() const = 0;
    virtual Kiln::Stream<AdResult> AdWatchedAndClosed() const = 0;
    virtual Kiln::Stream<AdResult> AdClosed() const = 0;
    virtual Kiln::Stream<Tillwick::ImpressionData> ImpressionData() const = 0;
    // The placement of the ad on the screen, or of one that failed to display. None after an ad has closed.
    virtual AdPlacement LastAdPlacement() const = 0;

    // Interstitials are only loaded while they are wanted.
    virtual void SetInterstitialDemand(bool wanted) = 0;
    virtual Kiln::ReadOnlyProperty<bool> InterstitialReady() const = 0;
    // Returns whether the ad network has accepted the request.
    virtual bool TryShowInterstitial(const InterstitialAttempt& attempt) = 0;
    virtual bool IsInterstitialAttemptInFlight(const std::string& attemptId) const = 0;
    // Sends the events of full-screen ads to the sink until the subscription ends. Begins with earlier events
    // that haven't been delivered yet.
    virtual Kiln::Subscription AttachInterstitialSink(IInterstitialEventSink& sink) = 0;

    // For both kinds of ads, rewarded ads and interstitials.
    virtual Kiln::ReadOnlyProperty<bool> IsInitialized() const = 0;
    virtual Kiln::ReadOnlyProperty<bool> FullScreenAdInFlight() const = 0;
    virtual const std::optional<FullScreenAdEnd>& LastFullScreenAdEnd() const = 0;
    virtual void LaunchDebugger() = 0;
};

} // namespace Quorvel::Tillwick
