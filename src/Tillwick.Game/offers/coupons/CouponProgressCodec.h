/*
 * Turns a player's coupon into JSON for the save and back, behind the codec interface for campaign
 * progress, with the framework id telling which campaign type it handles.
 */
#pragma once

#include "Tillwick.Game/campaigns/progress/ICampaignProgressCodec.h"

namespace Quorvel::Tillwick {

// The saved form of a CouponProgress.
class CouponProgressCodec : public ICampaignProgressCodec {
public:
    std::string FrameworkId() const override;
    std::shared_ptr<CampaignProgress> FromJSON(const std::string& campaignId, Kiln::DateTime startUtc,
                                               Kiln::DateTime endUtc, const Kiln::Json* payload) override;
    Kiln::Json ToJSON(const CampaignProgress& progress) override;
};

} // namespace Quorvel::Tillwick
