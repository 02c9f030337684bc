#include "Tillwick.Game/offers/coupons/CouponAnalytics.h"

#include "Tillwick.Game/analytics/GameAnalytics.h"
#include "Tillwick.Game/offers/coupons/CouponProgress.h"
#include "Tillwick.Game/offers/coupons/CouponState.h"
#include "Tillwick.Game/shop/store/IAPManager.h"

namespace Quorvel::Tillwick {

static EventParameters Describe(const IAPTransactionState& purchase) {
    const auto& coupon = *purchase.CouponGrant;
    const auto product = purchase.Product.value_or(StoreProduct());
    return {{"Campaign_ID", coupon.CampaignId},
            {"Offer_ID", coupon.OfferId},
            {"coupon_bonus_pct", coupon.BonusPercent},
            {"coupon_base_gems", coupon.BaseGems},
            {"coupon_bonus_gems", coupon.GrantedGems - coupon.BaseGems},
            {"coupon_granted_gems", coupon.GrantedGems},
            {"ProductID", purchase.Item->StoreProductId},
            {"Price", product.DecimalPrice},
            {"CurrencyCode", product.Currency}};
}

CouponAnalytics::CouponAnalytics(GameAnalytics& analytics, const CouponState& coupon, const IAPManager& store)
    : _analytics(analytics), _coupon(coupon) {
    const auto sales =
        store.IAPCompleted.Filter([](const auto& purchase) { return purchase.CouponGrant.has_value(); });
    analytics.Report(sales, "Coupon_Pack_Purchased", Describe);
}

void CouponAnalytics::Track(const char* event) const {
    const auto coupon = _coupon.Current();
    if (!coupon) return;
    _analytics.TrackEvent(event, {{"Campaign_ID", coupon->CampaignId},
                                  {"Offer_ID", coupon->OfferId},
                                  {"coupon_bonus_pct", coupon->BonusPercent},
                                  {"coupon_segment", coupon->SegmentAtCreation},
                                  {"seconds_left", _coupon.SecondsLeft().Value()}});
}

} // namespace Quorvel::Tillwick
