#pragma once

namespace Quorvel::Tillwick {

class GameAnalytics;
class IAPManager;

// Reports what is bought for money, and what is not.
class PurchaseReports {
public:
    PurchaseReports(GameAnalytics& analytics, const IAPManager& store);
};

} // namespace Quorvel::Tillwick
