#include "Tillwick.Game/offers/coupons/CouponProgress.h"

#include "Kiln/json/JsonTable.h"
#include "Tillwick.Game/offers/coupons/CouponOfferConfig.h"

namespace Quorvel::Tillwick {

std::string CouponProgress::FrameworkId() const { return CouponOfferConfig::FrameworkId; }

std::optional<std::string> CouponProgress::TryFindInvariantBreach() const {
    if (OfferId.empty()) return "offer id is empty";
    if (BonusPercent < 1 || BonusPercent > MostPercent)
        return "bonus " + std::to_string(BonusPercent) + "% is outside 1..100";
    return std::nullopt;
}

const Kiln::JsonTable<CouponProgress>& CouponProgress::JsonFields() {
    using Coupon = CouponProgress;
    static const auto table = Kiln::JsonTable<Coupon>()
                                  .Required("offerId", &Coupon::OfferId)
                                  .Required("bonusPercent", &Coupon::BonusPercent)
                                  .RequiredName("state", &Coupon::State)
                                  .Required("segment", &Coupon::SegmentAtCreation)
                                  .Required("notificationsEnabled", &Coupon::NotificationsEnabled)
                                  .Required("minRemainingSeconds", &Coupon::MinRemainingSeconds);
    return table;
}

} // namespace Quorvel::Tillwick
