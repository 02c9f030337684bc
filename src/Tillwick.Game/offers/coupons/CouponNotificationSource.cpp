#include "Tillwick.Game/offers/coupons/CouponNotificationSource.h"

#include "Tillwick.Core/network/ITimeService.h"
#include "Tillwick.Game/offers/coupons/CouponProgress.h"
#include "Tillwick.Game/offers/coupons/CouponState.h"

#include <algorithm>

namespace Quorvel::Tillwick {

// In its last minutes a coupon can't be taken any more, so nobody is called for them.
void CouponNotificationSource::AddTo(MessageList& messages) const {
    const auto coupon = _coupons.Current();
    if (!coupon || !coupon->NotificationsEnabled) return;
    const auto left = coupon->EndUtc - _time.NowUTC();
    if (coupon->IsClaimed())
        return messages.CreateDoneNotificationByType(MessageType::couponEndsSoon, left - EndsSoonLeadTime);
    const auto useful = left - Kiln::TimeSpan::FromSeconds(std::max(coupon->MinRemainingSeconds, 0));
    messages.CreateDoneNotificationByType(MessageType::couponWaiting, std::min(WaitingReminderDelay, useful));
}

} // namespace Quorvel::Tillwick
