/*
 * Turns the JSON of a coupon campaign into its config. ParseConfig checks the raw data first and
 * throws on a violation, then lets the base factory fill the fields, and finally limits the bonus
 * and adds the requirements. A bonus that is too high is only logged and lowered, so it doesn't
 * cost the campaign.
 */
#include "Tillwick.Game/offers/coupons/campaigns/CouponOfferConfig.h"

#include "Kiln/base/Format.h"
#include "Kiln/base/Text.h"
#include "Tillwick.Core/log/Debug.h"
#include "Tillwick.Game/campaigns/OfferEnvelope.h"
#include "Tillwick.Game/offers/coupons/campaigns/CouponRequirementConfig.h"
#include "Tillwick.Game/save/SaveStringSafety.h"
#include "Tillwick.Game/shop/store/CouponGrant.h"

namespace Quorvel::Tillwick {

using Kiln::Json;

// The table is built on the first call and shared afterwards. It leaves out "requirements", which
// ParseConfig converts row by row.
const Kiln::JsonTable<CouponOfferConfig>& CouponOfferConfig::JsonFields() {
    using Config = CouponOfferConfig;
    static const auto table = PopupFields<Config>()
                                  .Required("offer_id", &Config::OfferId)
                                  .Required("bonus_percent", &Config::BonusPercent)
                                  .Field("min_remaining_seconds", &Config::MinRemainingSeconds)
                                  .Field("notifications_enabled", &Config::NotificationsEnabled);
    return table;
}

static std::string FindOfferIdViolation(const Json* id) {
    // Trimming serves only this test, so an id of nothing but spaces is refused, while the safety
    // check below sees the text untrimmed.
    if (!id || !id->Is(Json::Kind::String) || Kiln::Trim(id->Text()).empty())
        return "must be a non-empty string";
    return SaveStringSafety::IsUnsafe(id->Text()) ? std::string(SaveStringSafety::UnsafeReason) : "";
}

// Checks everything but the id, which the caller adds to the error.
static std::string FindViolation(const Json& data) {
    const auto* bonus = data.Find("bonus_percent");
    if (!bonus || !bonus->Is(Json::Kind::Integer)) return "bonus_percent must be an integer";
    // Only the lower limit is an error here; ParseConfig deals with the upper one.
    if (bonus->Integer() < CouponGrant::MinBonusPercent)
        return Kiln::Format("bonus_percent {0} is below {1}", bonus->Integer(), CouponGrant::MinBonusPercent);
    const auto* seconds = data.Find("min_remaining_seconds");
    // The range test is needed because the field is an int32: 3000000000 is a JSON integer but
    // exceeds 2147483647, so it is refused. A missing key is fine.
    const bool isWhole = seconds && seconds->Is(Json::Kind::Integer) && seconds->Integer() >= 0 &&
                         std::in_range<std::int32_t>(seconds->Integer());
    if (seconds && !isWhole) return "min_remaining_seconds must be a non-negative integer";
    const auto* reminds = data.Find("notifications_enabled");
    if (reminds && !reminds->Is(Json::Kind::Boolean)) return "notifications_enabled must be a boolean";
    const auto* rows = data.Find("requirements");
    // A missing or null list is valid and means that the coupon has no requirements of its own.
    if (!rows || rows->Is(Json::Kind::Null)) return "";
    const auto problem = CouponRequirementConfig::FindViolation(*rows);
    return problem ? "unsupported requirement (" + *problem + ")" : "";
}

void CouponOfferCampaignFactory::CheckEnvelope(const Kestrun::EventData& event) const {
    OfferEnvelope::Check(event, "[Coupon]");
    // insert() reports true only for a new id, so parsing the same campaign again doesn't repeat
    // the warning.
    if (event.RecurrenceData && _recurringCampaignIds.insert(event.CampaignId).second)
        Debug::LogWarningFormat(
            "[Coupon] campaign '{0}' carries recurrenceData; ignored, each campaignId runs once",
            event.CampaignId);
}

std::shared_ptr<const CouponOfferConfig>
CouponOfferCampaignFactory::ParseConfig(const Json& data, const std::string& contentInstanceId) const {
    const auto* id = data.Find("offer_id");
    // The id has to be checked first: the next error message reads id->Text(), which needs a
    // non-null pointer.
    if (const auto problem = FindOfferIdViolation(id); !problem.empty())
        throw ConfigParsingException("[Coupon] offer_id " + problem + ".");
    if (const auto problem = FindViolation(data); !problem.empty())
        throw ConfigParsingException("[Coupon] " + id->Text() + ": " + problem + ".");

    // The result is copied into a new object that can still be changed below; callers get it as
    // const.
    const auto offer =
        std::make_shared<CouponOfferConfig>(*CampaignFactory::ParseConfig(data, contentInstanceId));
    constexpr auto most = CouponGrant::MaxBonusPercent;
    if (offer->BonusPercent > most)
        Debug::LogWarningFormat("[Coupon] {0}: bonus_percent {1} clamped to {2}", offer->OfferId,
                                offer->BonusPercent, most);
    offer->BonusPercent = std::min(offer->BonusPercent, most);
    // ToRequirement needs valid rows, which FindViolation has made sure of above.
    if (const auto* rows = data.Find("requirements"))
        for (const auto& row : rows->Items())
            offer->Requirements.push_back(CouponRequirementConfig::ToRequirement(row));
    return offer;
}

} // namespace Quorvel::Tillwick
