#pragma once

#include "Tillwick.Game/campaigns/CampaignFactory.h"
#include "Tillwick.Game/campaigns/PopupCampaignContent.h"
#include "Tillwick.Game/offers/coupons/OfferRequirement.h"

namespace Quorvel::Tillwick {

// The content of a campaign that brings a coupon.
struct CouponOfferConfig : PopupCampaignContent {
    static constexpr const char* FrameworkId = "couponOffer";

    std::string OfferId;
    std::int32_t BonusPercent = 0; // more gems
    // A coupon that nobody has time for is worth nothing: it is only offered while so much is left.
    std::int32_t MinRemainingSeconds = 300;
    bool NotificationsEnabled = false;
    std::vector<OfferRequirement> Requirements;

    static const Kiln::JsonTable<CouponOfferConfig>& JsonFields();
};

// Reads these campaigns.
class CouponOfferCampaignFactory : public CampaignFactory<CouponOfferConfig> {
public:
    CouponOfferCampaignFactory() : CampaignFactory(CouponOfferConfig::FrameworkId) {}

protected:
    void CheckEnvelope(const Kestrun::EventData& event) const override;
    void CheckContent(const CouponOfferConfig& content) const override;
};

} // namespace Quorvel::Tillwick
