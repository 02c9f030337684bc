#pragma once

#include "Tillwick.Game/offers/coupons/CouponStatus.h"
#include "Tillwick.Game/shop/store/CouponGrant.h"
#include "Tillwick.Game/shop/store/IAPItem.h"

namespace Quorvel::Tillwick {

// The model for the card of a gem pack, with or without a coupon.
struct CouponCardModel {
    bool ShowsCoupon = false;
    bool ShowsSaleBadge = false; // never together with a coupon
    std::int32_t BonusPercent = 0;
    std::int64_t BaseGems = 0;
    std::int64_t BoostedGems = 0; // equal to BaseGems without a coupon

    std::int64_t DisplayedGems() const { return ShowsCoupon ? BoostedGems : BaseGems; }

    static CouponCardModel From(const IAPItem& item, const CouponStatus& status) {
        const bool counts = status.IsActive() && EligibleGemPacks::Contains(item);
        const auto bonus = counts ? status.BonusPercent : 0;
        const auto gems = CouponMath::BaseGemsOf(item);
        return {counts, item.OnSale && !counts, bonus, gems, CouponMath::BoostedGems(gems, bonus)};
    }

    friend bool operator==(const CouponCardModel&, const CouponCardModel&) = default;
};

} // namespace Quorvel::Tillwick
