#pragma once

#include "Tillwick.Game/campaigns/CampaignFactory.h"
#include "Tillwick.Game/campaigns/ChainRequirementConfig.h"
#include "Tillwick.Game/campaigns/PopupCampaignContent.h"
#include "Tillwick.Game/offers/gems/GemOfferTerms.h"

namespace Quorvel::Tillwick {

// The content of a campaign that brings a gem offer.
struct GemOfferConfig : PopupCampaignContent, GemOfferTerms {
    static constexpr const char* FrameworkId = "gemOffer";

    std::string Type; // is always "consumable"
    std::vector<ChainRequirementConfig> Requirements;

    static const Kiln::JsonTable<GemOfferConfig>& JsonFields();
};

// Reads these campaigns.
class GemOfferCampaignFactory : public CampaignFactory<GemOfferConfig> {
public:
    GemOfferCampaignFactory() : CampaignFactory(GemOfferConfig::FrameworkId) {}

protected:
    void CheckEnvelope(const Kestrun::EventData& event) const override;
    void CheckContent(const GemOfferConfig& content) const override;
};

} // namespace Quorvel::Tillwick
