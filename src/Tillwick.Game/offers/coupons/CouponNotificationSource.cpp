/*
 * Adds at most one local notification for the current coupon: a reminder to claim it, or a warning
 * that a claimed one is about to end. Nothing is added without a coupon or if its campaign left
 * notifications off.
 */
#include "Tillwick.Game/offers/coupons/CouponNotificationSource.h"

#include "Kiln/base/EnumText.h"
#include "Tillwick.Core/log/Debug.h"
#include "Tillwick.Core/network/ITimeService.h"
#include "Tillwick.Game/offers/coupons/CouponState.h"

#include <algorithm>

namespace Quorvel::Tillwick {

void CouponNotificationSource::AddTo(MessageList& messages) const {
    const auto coupon = _coupons.Current();
    if (!coupon || !coupon->NotificationsEnabled) return;
    const auto now = _time.NowUTC();
    const auto end = coupon->EndUtc;
    const auto type = coupon->IsClaimed() ? MessageType::couponEndsSoon : MessageType::couponWaiting;
    // A claimed coupon that ends at 20:00 is announced for 17:00.
    const auto time = coupon->IsClaimed() ? end - EndsSoonLeadTime
                                          : WaitingReminderFireTime(now, end, coupon->MinRemainingSeconds);
    // The type needs an entry among the message items; without one there is nothing to show, so it
    // is skipped with a warning.
    if (std::ranges::count(messages.Items, type, &LocalNotificationItem::type) == 0)
        Debug::LogWarningFormat("[Coupon] No notification text for {0}, skipping it", Kiln::EnumText(type));
    else if (time < end)
        messages.CreateDoneNotificationByType(type, time - now);
}

// A coupon isn't offered in its last minutes. The reminder comes at least an hour before them.
Kiln::DateTime CouponNotificationSource::WaitingReminderFireTime(Kiln::DateTime now, Kiln::DateTime end,
                                                                 std::int32_t minRemainingSeconds) {
    // With 300 seconds and an end at 16:00, the last moment is 15:55 and the latest reminder
    // 14:55. At 10:00 the delay of four hours gives 14:00, which is earlier and wins. With an end
    // at 14:00 the limit wins instead, at 12:55.
    const auto lastMoment = end - Kiln::TimeSpan::FromSeconds(minRemainingSeconds);
    return std::min(now + WaitingReminderDelay, lastMoment - Kiln::TimeSpan::FromHours(1));
}

} // namespace Quorvel::Tillwick
