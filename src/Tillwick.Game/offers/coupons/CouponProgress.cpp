#include "Tillwick.Game/offers/coupons/CouponProgress.h"

#include "Kiln/base/EnumText.h"
#include "Tillwick.Core/data/JSONExtracting.h"
#include "Tillwick.Game/offers/coupons/CouponOfferConfig.h"

namespace Quorvel::Tillwick {

using Kiln::Json;

std::string CouponProgress::FrameworkId() const { return CouponOfferConfig::FrameworkId; }

std::optional<std::string> CouponProgress::TryFindInvariantBreach() const {
    if (OfferId.empty()) return "offer id is empty";
    if (BonusPercent < 1 || BonusPercent > MostPercent)
        return "bonus " + std::to_string(BonusPercent) + "% is outside 1..100";
    return std::nullopt;
}

std::string CouponProgressCodec::FrameworkId() const { return CouponOfferConfig::FrameworkId; }

std::shared_ptr<CampaignProgress> CouponProgressCodec::FromJSON(const std::string& campaignId,
                                                                Kiln::DateTime startUtc,
                                                                Kiln::DateTime endUtc, const Json* payload) {
    using namespace JSONExtracting;
    const Json json = payload ? *payload : Json(Json::Kind::Object);
    const auto nothing = [] { return 0; };
    auto coupon = std::make_shared<CouponProgress>(campaignId, startUtc, endUtc);
    coupon->OfferId = asString(json, "offerId", [] { return ""; });
    coupon->BonusPercent = asInt(json, "bonusPercent", nothing);
    if (asString(json, "state", [] { return ""; }) == Kiln::EnumText(CouponInstanceState::Claimed))
        coupon->State = CouponInstanceState::Claimed;
    coupon->SegmentAtCreation = asString(json, "segment", [] { return ""; });
    coupon->NotificationsEnabled = asBool(json, "notificationsEnabled", [] { return false; });
    coupon->MinRemainingSeconds = asInt(json, "minRemainingSeconds", nothing);
    return coupon;
}

Json CouponProgressCodec::ToJSON(const CampaignProgress& progress) {
    const auto& coupon = dynamic_cast<const CouponProgress&>(progress);
    Json json(Json::Kind::Object);
    json.Add("offerId", coupon.OfferId);
    json.Add("bonusPercent", coupon.BonusPercent);
    json.Add("state", Kiln::EnumText(coupon.State));
    json.Add("segment", coupon.SegmentAtCreation);
    json.Add("notificationsEnabled", coupon.NotificationsEnabled);
    json.Add("minRemainingSeconds", coupon.MinRemainingSeconds);
    return json;
}

} // namespace Quorvel::Tillwick
