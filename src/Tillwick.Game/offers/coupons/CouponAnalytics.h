#pragma once

namespace Quorvel {
class IServerTimeSync;
}

namespace Quorvel::Tillwick {

class CouponState;
class GameAnalytics;
class IAPManager;

// Reports how players use their coupons.
class CouponAnalytics {
public:
    CouponAnalytics(GameAnalytics& analytics, const CouponState& coupon, const IServerTimeSync& serverTime,
                    const IAPManager& store);

    void TrackShown() const { Track("Coupon_Shown"); }
    void TrackActivated() const; // only if the server has confirmed the time
    void TrackStoreOpened() const { Track("Coupon_Store_Opened"); }

private:
    void Track(const char* event) const;

    GameAnalytics& _analytics;
    const CouponState& _coupon;
    const IServerTimeSync& _serverTime;
};

} // namespace Quorvel::Tillwick
