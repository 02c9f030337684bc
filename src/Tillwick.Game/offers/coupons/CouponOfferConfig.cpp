/*
 * Maps the JSON of a coupon campaign to CouponOfferConfig and rejects content that the game can't
 * use. The table names the fields; the factory then checks the envelope and the values, and a
 * broken content rule throws a ConfigParsingException.
 */
#include "Tillwick.Game/offers/coupons/CouponOfferConfig.h"

#include "Kiln/base/Text.h"
#include "Tillwick.Game/campaigns/OfferEnvelope.h"
#include "Tillwick.Game/campaigns/WholeNumber.h"
#include "Tillwick.Game/save/SaveStringSafety.h"

namespace Quorvel::Tillwick {

static const std::string tag = "[Coupon]";

const Kiln::JsonTable<CouponOfferConfig>& CouponOfferConfig::JsonFields() {
    using Config = CouponOfferConfig;
    // Built once, at the first call, on top of the fields that popup campaigns share. The fields
    // that aren't required have defaults in the struct: 300 seconds, no notifications and no
    // requirements.
    static const auto table = PopupFields<Config>()
                                  .Required("offer_id", &Config::OfferId)
                                  .Required("bonus_percent", &Config::BonusPercent, WholeNumber)
                                  .Field("min_remaining_seconds", &Config::MinRemainingSeconds, WholeNumber)
                                  .Field("notifications_enabled", &Config::NotificationsEnabled)
                                  .Field("requirements", &Config::Requirements);
    return table;
}

void CouponOfferCampaignFactory::CheckEnvelope(const Kestrun::EventData& event) const {
    OfferEnvelope::Check(event, tag);
}

void CouponOfferCampaignFactory::CheckContent(const CouponOfferConfig& content) const {
    // Throws, so the first broken rule ends the check. For an offer "spring" the text could be
    // "[Coupon] spring: bonus_percent 0 is below 1."
    const auto fail = [&](const std::string& reason) {
        throw ConfigParsingException(tag + " " + content.OfferId + ": " + reason + ".");
    };
    // Trimmed for the test, so an id of blanks is refused too.
    if (Kiln::Trim(content.OfferId).empty()) fail("offer_id must be a non-empty string");
    // The id is written into the save with the coupon, so it must be fit for that.
    if (SaveStringSafety::IsUnsafe(content.OfferId))
        fail("offer_id " + std::string(SaveStringSafety::UnsafeReason));
    // Zero can't be allowed: CouponPresenter takes a bonus of 0 to mean that there is nothing to
    // use in the shop.
    if (content.BonusPercent < 1)
        fail("bonus_percent " + std::to_string(content.BonusPercent) + " is below 1");
    if (content.MinRemainingSeconds < 0) fail("min_remaining_seconds must be a non-negative integer");
    // One unknown requirement rejects the whole campaign. Skipping it would offer the coupon to
    // players whom it was meant to leave out.
    for (const auto& requirement : content.Requirements)
        if (!requirement.IsSupported())
            fail("unsupported requirement (" + requirement.Type + " " + requirement.Operator + ")");
}

} // namespace Quorvel::Tillwick
