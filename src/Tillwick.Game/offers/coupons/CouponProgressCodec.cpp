#include "Tillwick.Game/offers/coupons/CouponProgressCodec.h"

#include "Kiln/base/EnumText.h"
#include "Tillwick.Game/offers/coupons/CouponJson.h"
#include "Tillwick.Game/offers/coupons/CouponProgress.h"
#include "Tillwick.Game/offers/coupons/campaigns/CouponOfferConfig.h"

namespace Quorvel::Tillwick {

using Kiln::Json;

static Kiln::FormatError FieldError(const std::string& key, const std::string& problem) {
    return Kiln::FormatError("[Coupon] payload field '" + key + "': " + problem + ".");
}

template <class T> static T Require(const std::optional<T>& value, const char* key, const char* problem) {
    if (!value) throw FieldError(key, problem);
    return *value;
}

static CouponInstanceState ReadState(const std::string& name) {
    for (const auto state : Kiln::EnumValues<CouponInstanceState>())
        if (Kiln::EnumText(state) == name) return state;
    throw FieldError("state", "'" + name + "' is not a CouponInstanceState");
}

std::string CouponProgressCodec::FrameworkId() const { return CouponOfferConfig::FrameworkId; }

std::shared_ptr<CampaignProgress> CouponProgressCodec::FromJSON(const std::string& campaignId,
                                                                Kiln::DateTime startUtc,
                                                                Kiln::DateTime endUtc, const Json* payload) {
    if (!payload || !payload->Is(Json::Kind::Object))
        throw Kiln::FormatError("[Coupon] payload of " + campaignId + " is not an object.");
    if (endUtc == Kiln::DateTime())
        throw Kiln::FormatError("[Coupon] " + campaignId + " has no campaign end in its header.");
    const auto text = [payload](const char* key) {
        return Require(CouponJson::TryReadString(*payload, key), key, "not a string");
    };
    const auto number = [payload](const char* key) {
        return Require(CouponJson::TryReadInt(*payload, key), key, "not an int");
    };
    auto coupon = std::make_shared<CouponProgress>(campaignId, startUtc, endUtc);
    coupon->OfferId = text("offerId");
    coupon->BonusPercent = number("bonusPercent");
    coupon->State = ReadState(text("state"));
    coupon->SegmentAtCreation = text("segment");
    coupon->NotificationsEnabled = Require(CouponJson::TryReadBool(*payload, "notificationsEnabled"),
                                           "notificationsEnabled", "not a bool");
    coupon->MinRemainingSeconds = number("minRemainingSeconds");
    return coupon;
}

Json CouponProgressCodec::ToJSON(const CampaignProgress& progress) {
    const auto& coupon = dynamic_cast<const CouponProgress&>(progress);
    return Json::Object({{"offerId", coupon.OfferId},
                         {"bonusPercent", coupon.BonusPercent},
                         {"state", Kiln::EnumText(coupon.State)},
                         {"segment", coupon.SegmentAtCreation},
                         {"notificationsEnabled", coupon.NotificationsEnabled},
                         {"minRemainingSeconds", coupon.MinRemainingSeconds}});
}

} // namespace Quorvel::Tillwick
