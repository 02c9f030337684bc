#pragma once

namespace Quorvel::Tillwick {

class GameAnalytics;
class IAPManager;
class OfferManager;

// Reports what is bought for money, and what is not.
class PurchaseReports {
public:
    PurchaseReports(GameAnalytics& analytics, const IAPManager& store, const OfferManager& offers);
};

} // namespace Quorvel::Tillwick
