#pragma once

#include "Tillwick.Game/campaigns/CampaignFactory.h"
#include "Tillwick.Game/campaigns/PopupCampaignContent.h"
#include "Tillwick.Game/offers/coupons/campaigns/OfferRequirement.h"

#include <set>

namespace Quorvel::Tillwick {

// The content of a campaign that brings a coupon.
struct CouponOfferConfig : PopupCampaignContent {
    static constexpr const char* FrameworkId = "couponOffer";
    static constexpr std::int32_t DefaultMinRemainingSeconds = 300;

    std::string OfferId;
    std::int32_t BonusPercent = 0; // how much bigger packs become
    // A coupon is only offered while at least this much time is left to use it.
    std::int32_t MinRemainingSeconds = DefaultMinRemainingSeconds;
    bool NotificationsEnabled = false;
    std::vector<OfferRequirement> Requirements; // read by the factory

    static const Kiln::JsonTable<CouponOfferConfig>& JsonFields();
};

// Reads the campaigns of coupons.
class CouponOfferCampaignFactory : public CampaignFactory<CouponOfferConfig> {
public:
    CouponOfferCampaignFactory() : CampaignFactory(CouponOfferConfig::FrameworkId) {}

protected:
    void CheckEnvelope(const Kestrun::EventData& event) const override;
    std::shared_ptr<const CouponOfferConfig> ParseConfig(const Kiln::Json& data,
                                                         const std::string& contentInstanceId) const override;

private:
    mutable std::set<std::string> _recurringCampaignIds; // already reported in the log
};

} // namespace Quorvel::Tillwick
