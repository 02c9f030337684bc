/*
 * Converts a CouponProgress to the JSON payload of its save entry and back. The campaign id and
 * the two times aren't part of the payload that ToJSON writes; FromJSON receives them separately.
 * Both methods must use the same field names, or a saved coupon can't be restored.
 */
#include "Tillwick.Game/offers/coupons/CouponProgressCodec.h"

#include "Tillwick.Game/campaigns/progress/CampaignPayload.h"
#include "Tillwick.Game/offers/coupons/CouponProgress.h"
#include "Tillwick.Game/offers/coupons/campaigns/CouponOfferConfig.h"

namespace Quorvel::Tillwick {

using Kiln::Json;

std::string CouponProgressCodec::FrameworkId() const { return CouponOfferConfig::FrameworkId; }

std::shared_ptr<CampaignProgress> CouponProgressCodec::FromJSON(const std::string& campaignId,
                                                                Kiln::DateTime startUtc,
                                                                Kiln::DateTime endUtc, const Json* payload) {
    const CampaignPayload fields("[Coupon]", campaignId, payload);
    fields.CheckEnd(campaignId, endUtc);
    // Uses the constructor inherited from CampaignProgress, as there may be no campaign to copy
    // from at this point. The terms come from the save instead.
    auto coupon = std::make_shared<CouponProgress>(campaignId, startUtc, endUtc);
    coupon->OfferId = fields.Text("offerId");
    coupon->BonusPercent = fields.Integer("bonusPercent");
    // Read by name, to match the text that ToJSON writes. The enumerators may be reordered, but
    // renaming one would break existing saves.
    coupon->State = fields.Name<CouponInstanceState>("state");
    coupon->SegmentAtCreation = fields.Text("segment");
    coupon->NotificationsEnabled = fields.Boolean("notificationsEnabled");
    coupon->MinRemainingSeconds = fields.Integer("minRemainingSeconds");
    return coupon;
}

Json CouponProgressCodec::ToJSON(const CampaignProgress& progress) {
    // Throws std::bad_cast if given the progress of another campaign type.
    const auto& coupon = dynamic_cast<const CouponProgress&>(progress);
    return Json::Object({{"offerId", coupon.OfferId},
                         {"bonusPercent", coupon.BonusPercent},
                         {"state", Kiln::EnumText(coupon.State)},
                         {"segment", coupon.SegmentAtCreation},
                         {"notificationsEnabled", coupon.NotificationsEnabled},
                         {"minRemainingSeconds", coupon.MinRemainingSeconds}});
}

} // namespace Quorvel::Tillwick
