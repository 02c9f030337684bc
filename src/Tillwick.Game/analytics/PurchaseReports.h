#pragma once

namespace Quorvel::Tillwick {

class GameAnalytics;
class IAPManager;
class OfferManager;

// Reports purchases for money, also failed and refunded ones.
class PurchaseReports {
public:
    PurchaseReports(GameAnalytics& analytics, const IAPManager& store, const OfferManager& offers);
};

} // namespace Quorvel::Tillwick
