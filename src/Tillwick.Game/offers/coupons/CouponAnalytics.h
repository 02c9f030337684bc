#pragma once

namespace Quorvel::Tillwick {

class CouponState;
class GameAnalytics;
class IAPManager;

// Reports what players make of their coupons.
class CouponAnalytics {
public:
    CouponAnalytics(GameAnalytics& analytics, const CouponState& coupon, const IAPManager& store);

    void TrackShown() const { Track("Coupon_Shown"); }
    void TrackActivated() const { Track("Coupon_Activated"); }
    void TrackStoreOpened() const { Track("Coupon_Store_Opened"); }

private:
    void Track(const char* event) const;

    GameAnalytics& _analytics;
    const CouponState& _coupon;
};

} // namespace Quorvel::Tillwick
