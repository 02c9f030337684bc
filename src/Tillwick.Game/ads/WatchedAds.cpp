/*
 * Records each ad that was watched and closed: an entry with time and placement goes into the
 * location's history, and three counters of the player rise by one.
 */
#include "Tillwick.Game/ads/WatchedAds.h"

#include "Tillwick.Ads/IAdService.h"
#include "Tillwick.Core/network/ITimeService.h"
#include "Tillwick.Game/farm/EventState.h"
#include "Tillwick.Game/save/PlayerData.h"

namespace Quorvel::Tillwick {

WatchedAds::WatchedAds(const IAdService& ads, PlayerData& player, EventState& location,
                       const ITimeService& timeService) {
    // The player, location and time service are captured by reference, so they must outlive this
    // subscription.
    _watching = ads.AdWatchedAndClosed().Subscribe([&](const AdResult& ad) {
        location.AdsWatched.Add(std::make_shared<AdHistory>(timeService.NowTicks(), ad.placement));
        ++player.AdsInHarvest;
        ++player.AdsInSession;
        ++player.AdsInLifetime;
    });
}

} // namespace Quorvel::Tillwick
