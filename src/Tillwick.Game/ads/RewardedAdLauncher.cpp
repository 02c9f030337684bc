/*
 * Turns watched ads into earned rewards on one stream. For players who see ads, a request only
 * starts the ad, and the reward follows from the service's closing event. With No Ads, the request
 * itself leads to the reward, so listeners of RewardEarned handle both alike.
 */
#include "Tillwick.Game/ads/RewardedAdLauncher.h"

#include "Kiln/streams/CombineLatest.h"

namespace Quorvel::Tillwick {

RewardedAdLauncher::RewardedAdLauncher(IAdService& ads, const INoAdsEntitlement& entitlement,
                                       const IConnectivityService& connectivity)
    : _ads(ads), _isAdFree(entitlement.IsActive()),
      _entryReady(Kiln::CombineLatest(ads.AdReady(), _isAdFree, connectivity.InternetConnectionAvailable(),
                                      [](bool isAdReady, bool isAdFree, bool isOnline) {
                                          // With No Ads no ad needs to be loaded, but the player
                                          // must be online.
                                          return isAdReady || (isAdFree && isOnline);
                                      })
                      .ToProperty(false)) {
    _subscriptions.Add(ads.AdWatchedAndClosed().Subscribe(
        [this](const AdResult& result) { _earned.Publish(result.placement); }));
}

void RewardedAdLauncher::Dispose() {
    // Ended first, so that neither a closing ad nor the bird's delayed reward publishes after the
    // stream completes.
    _subscriptions.End();
    _earned.Complete();
}

bool RewardedAdLauncher::IsOnItsWay(AdPlacement placement) const {
    return _ads.FullScreenAdInFlight().Value() && _ads.LastAdPlacement() == placement;
}

void RewardedAdLauncher::RequestReward(AdPlacement placement) {
    if (_subscriptions.Ended()) return;
    if (!_isAdFree.Value()) {
        if (!IsOnItsWay(placement)) _ads.ShowAd(placement);
        return;
    }
    if (placement != AdPlacement::bird) return _earned.Publish(placement);
    // The bird's menu must react to the tap before the bird is fed.
    _subscriptions.Add(Kiln::MainThread().After(0, [this] { _earned.Publish(AdPlacement::bird); }));
}

} // namespace Quorvel::Tillwick
