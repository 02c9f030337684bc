#pragma once

#include "Kiln/streams/Subscription.h"

namespace Quorvel::Tillwick {

class GameAnalytics;
class IAPManager;
class IFirebaseAnalyticsAdapter;
class NoAdsEntitlement;
class NoAdsOfferPresenter;

// Reports how players use the No Ads offer, and whether they have No Ads.
class NoAdsAnalytics {
public:
    NoAdsAnalytics(GameAnalytics& analytics, IFirebaseAnalyticsAdapter& partner,
                   const NoAdsOfferPresenter& presenter, const NoAdsEntitlement& entitlement,
                   const IAPManager& store);

private:
    Kiln::Subscription _status;
};

} // namespace Quorvel::Tillwick
