#pragma once

#include "Tillwick.Game/campaigns/progress/ICampaignProgressCodec.h"

namespace Quorvel::Tillwick {

// Writes the progress of interstitials into the save. What it can't read it names, as nobody knows then how
// many ads there were.
class InterstitialProgressCodec : public ICampaignProgressCodec {
public:
    std::string FrameworkId() const override;
    std::shared_ptr<CampaignProgress> FromJSON(const std::string& campaignId, Kiln::DateTime startUtc,
                                               Kiln::DateTime endUtc, const Kiln::Json* payload) override;
    Kiln::Json ToJSON(const CampaignProgress& entry) override;
};

} // namespace Quorvel::Tillwick
