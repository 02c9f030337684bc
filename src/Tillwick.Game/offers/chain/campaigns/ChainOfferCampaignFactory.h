#pragma once

#include "Tillwick.Game/campaigns/CampaignFactory.h"
#include "Tillwick.Game/offers/chain/ChainOfferIds.h"
#include "Tillwick.Game/offers/chain/campaigns/ChainOfferConfig.h"

namespace Quorvel::Tillwick {

// Reads the campaigns of chain offers. One with a mistake is left out.
class ChainOfferCampaignFactory : public CampaignFactory<ChainOfferConfig> {
public:
    ChainOfferCampaignFactory() : CampaignFactory(ChainOfferIds::FrameworkId) {}

protected:
    void CheckEnvelope(const Kestrun::EventData& event) const override;
    void CheckContent(const ChainOfferConfig& content) const override;
    std::shared_ptr<const ChainOfferConfig> ParseConfig(const Kiln::Json& data,
                                                        const std::string& contentInstanceId) const override;
};

} // namespace Quorvel::Tillwick
