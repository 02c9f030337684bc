/*
 * Mirrors the player's coupon in a state machine. Each evaluation works out the state afresh from
 * the coupon, the clock, the time sync and the config, so it doesn't depend on the machine's
 * previous state.
 */
#include "Tillwick.Game/offers/coupons/CouponOfferMachineDriver.h"

#include "Tillwick.Core/network/IServerTimeSync.h"
#include "Tillwick.Core/network/ITimeService.h"
#include "Tillwick.Game/offers/coupons/CouponState.h"
#include "Tillwick.Game/offers/coupons/campaigns/KestrunCouponCampaigns.h"

namespace Quorvel::Tillwick {

using enum CouponOfferStateType;

void CouponOfferMachineDriver::Initialize() {
    _subscriptions.Add(_coupon.Status().Subscribe([this](const CouponStatus&) { Evaluate(); }));
    // A coupon expires just by the passing of time, so the state is also checked every second, not
    // just when the status changes.
    _subscriptions.Add(Kiln::Interval(1).Subscribe([this](std::int64_t) { Evaluate(); }));
}

void CouponOfferMachineDriver::Dispose() {
    // The subscriptions end first, so that they don't set a state on a disposed machine.
    _subscriptions.End();
    Machine.Dispose();
}

void CouponOfferMachineDriver::Evaluate() {
    Machine.SetState(StateFor(_coupon.Current().get(), _time.NowUTC(),
                              _serverTime.IsServerTimeSyncedThisSession().Value(),
                              _campaigns.IsConfigApplied()));
}

CouponOfferStateType CouponOfferMachineDriver::StateFor(const CouponProgress* coupon, Kiln::DateTime now,
                                                        bool isServerTimeSynced, bool isConfigApplied) {
    // Without confirmed time or an applied config, the coupon's state can't be told, so it counts
    // as absent. This test precedes the one for expiry, which needs the right time.
    if (!coupon || !isServerTimeSynced || !isConfigApplied) return NoInstance;
    // Expiry outranks a claim, and the end itself is already over: at exactly EndUtc a claimed
    // coupon is Expired.
    if (now >= coupon->EndUtc) return Expired;
    return coupon->IsClaimed() ? Claimed : Created;
}

} // namespace Quorvel::Tillwick
