#pragma once

#include "Tillwick.Game/engagement/messages/MessageList.h"

namespace Quorvel {
class ITimeService;
}

namespace Quorvel::Tillwick {

class CouponState;

// Reminds the player that a coupon waits to be claimed, or that a claimed one ends soon.
class CouponNotificationSource : public IMessageSource {
public:
    static constexpr Kiln::TimeSpan WaitingReminderDelay{4 * Kiln::ticksPerHour};
    static constexpr Kiln::TimeSpan EndsSoonLeadTime{3 * Kiln::ticksPerHour};

    CouponNotificationSource(const CouponState& coupons, const ITimeService& time)
        : _coupons(coupons), _time(time) {}
    void AddTo(MessageList& messages) const override;

private:
    static Kiln::DateTime WaitingReminderFireTime(Kiln::DateTime now, Kiln::DateTime end,
                                                  std::int32_t minRemainingSeconds);

    const CouponState& _coupons;
    const ITimeService& _time;
};

} // namespace Quorvel::Tillwick
