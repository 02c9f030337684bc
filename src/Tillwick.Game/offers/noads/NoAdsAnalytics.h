#pragma once

#include "Kiln/streams/Subscription.h"

namespace Quorvel::Tillwick {

class GameAnalytics;
class IAPManager;
class IFirebaseAnalyticsAdapter;
class NoAdsEntitlement;
class NoAdsOfferPresenter;

// Reports what players make of the offer of a game without ads, and when they have one.
class NoAdsAnalytics {
public:
    NoAdsAnalytics(GameAnalytics& analytics, IFirebaseAnalyticsAdapter& partner,
                   const NoAdsOfferPresenter& presenter, const NoAdsEntitlement& entitlement,
                   const IAPManager& store);

private:
    Kiln::Subscription _status;
};

} // namespace Quorvel::Tillwick
