/*
 * Reports what happens with coupons to the game's analytics. Purchases report themselves through a
 * stream set up in the constructor, while an activation is reported by a call to TrackActivated.
 * The first kind takes its values from the purchase, the second from the current coupon.
 */
#include "Tillwick.Game/offers/coupons/CouponAnalytics.h"

#include "Tillwick.Core/log/Debug.h"
#include "Tillwick.Core/network/IServerTimeSync.h"
#include "Tillwick.Game/analytics/GameAnalytics.h"
#include "Tillwick.Game/offers/coupons/CouponState.h"
#include "Tillwick.Game/shop/store/IAPManager.h"

namespace Quorvel::Tillwick {

static EventParameters BuildFunnel(const CouponProgress& coupon, std::int64_t secondsLeft) {
    return {{"Campaign_ID", coupon.CampaignId},
            {"Offer_ID", coupon.OfferId},
            {"coupon_bonus_pct", coupon.BonusPercent},
            {"coupon_segment", coupon.SegmentAtCreation},
            {"seconds_left", secondsLeft}};
}

static EventParameters BuildPackPurchased(const IAPTransactionState& purchase) {
    // Needs a purchase with a coupon grant, which the filter in the constructor ensures. The grant
    // keeps the figures of this sale, whatever the current coupon is by now.
    const auto& coupon = *purchase.CouponGrant;
    const auto& product = purchase.Product;
    return {{"Campaign_ID", coupon.CampaignId},
            {"Offer_ID", coupon.OfferId},
            {"coupon_bonus_pct", coupon.BonusPercent},
            {"coupon_base_gems", coupon.BaseGems},
            {"coupon_bonus_gems", coupon.GrantedGems - coupon.BaseGems},
            {"coupon_granted_gems", coupon.GrantedGems},
            {"ProductID", purchase.Item->StoreProductId},
            {"Price", product ? ReportText(product->DecimalPrice) : ""},
            {"CurrencyCode", product ? product->Currency : ""}};
}

CouponAnalytics::CouponAnalytics(GameAnalytics& analytics, const CouponState& coupon,
                                 const IServerTimeSync& serverTime, const IAPManager& store)
    : _analytics(analytics), _coupon(coupon), _serverTime(serverTime) {
    // The check for a grant comes first, since BuildPackPurchased dereferences it.
    const auto sales = store.IAPCompleted.Filter(
        [](const auto& sale) { return sale.CouponGrant && IAPManager::ShouldReportSale(sale); });
    analytics.Report(sales, "Coupon_Pack_Purchased", BuildPackPurchased);
}

void CouponAnalytics::TrackActivated() const {
    // Without synced server time the event is dropped, not kept for later.
    if (_serverTime.IsServerTimeSyncedThisSession().Value()) Track("Coupon_Activated");
}

void CouponAnalytics::Track(const char* event) const {
    // Without a coupon there is nothing to fill the parameters with, so a warning is logged and no
    // event is sent.
    if (const auto coupon = _coupon.Current())
        _analytics.TrackEvent(event, BuildFunnel(*coupon, _coupon.SecondsUntilEnd()));
    else
        Debug::LogWarningFormat("[Coupon] {0} skipped: no coupon instance", event);
}

} // namespace Quorvel::Tillwick
