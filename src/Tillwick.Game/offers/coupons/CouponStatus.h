#pragma once

#include "Kiln/base/DateTime.h"
#include "Tillwick.Game/offers/coupons/CouponProgress.h"

namespace Quorvel::Tillwick {

enum class CouponStatusKind { None, Created, Claimed };

// The player's coupon at one moment.
struct CouponStatus {
    CouponStatusKind Kind = CouponStatusKind::None;
    std::int32_t BonusPercent = 0;
    std::int64_t EndUtcTicks = 0;
    bool IsAvailable = false; // the server's time and its campaigns are known

    // Whether the coupon makes packs bigger now.
    bool IsActive() const { return Kind == CouponStatusKind::Claimed && IsAvailable; }

    // Null means that the player has no coupon.
    static CouponStatus Of(const CouponProgress* coupon, Kiln::DateTime now, bool isServerTimeSynced,
                           bool isConfigApplied) {
        if (!coupon || now >= coupon->EndUtc) return {};
        return {coupon->IsClaimed() ? CouponStatusKind::Claimed : CouponStatusKind::Created,
                coupon->BonusPercent, coupon->EndUtc.Ticks(), isServerTimeSynced && isConfigApplied};
    }

    friend bool operator==(const CouponStatus&, const CouponStatus&) = default;
};

} // namespace Quorvel::Tillwick
