#pragma once

#include "Kiln/container/Lifecycle.h"
#include "Tillwick.Game/offers/coupons/CouponOfferMachine.h"
#include "Tillwick.Game/offers/coupons/CouponStatus.h"

namespace Quorvel {
class IServerTimeSync;
class ITimeService;
} // namespace Quorvel

namespace Quorvel::Tillwick {

class CouponState;
class KestrunCouponCampaigns;

// Keeps the machine in the state of the coupon.
class CouponOfferMachineDriver : public Kiln::IInitializable, public Kiln::IDisposable {
public:
    CouponOfferMachineDriver(const CouponState& coupon, const ITimeService& time,
                             const IServerTimeSync& serverTime, const KestrunCouponCampaigns& campaigns)
        : _coupon(coupon), _time(time), _serverTime(serverTime), _campaigns(campaigns) {}
    void Initialize() override;
    void Dispose() override;

    // The coupon may be null, or over but not retired yet.
    static CouponOfferStateType StateFor(const CouponProgress* coupon, Kiln::DateTime now,
                                         bool isServerTimeSynced, bool isConfigApplied);

    CouponOfferMachine Machine;

private:
    void Evaluate();

    const CouponState& _coupon;
    const ITimeService& _time;
    const IServerTimeSync& _serverTime;
    const KestrunCouponCampaigns& _campaigns;
    Kiln::Subscriptions _subscriptions;
};

} // namespace Quorvel::Tillwick
