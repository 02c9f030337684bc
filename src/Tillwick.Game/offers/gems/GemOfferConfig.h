/*
 * Declares the content of a gem offer campaign and the factory that reads it. The content joins
 * the popup's fields with the offer's terms, and the factory overrides two steps of
 * CampaignFactory to add its own checks.
 */
#pragma once

#include "Tillwick.Game/campaigns/CampaignFactory.h"
#include "Tillwick.Game/campaigns/ChainRequirementConfig.h"
#include "Tillwick.Game/campaigns/PopupCampaignContent.h"
#include "Tillwick.Game/offers/gems/GemOfferIds.h"
#include "Tillwick.Game/offers/gems/GemOfferTerms.h"

namespace Quorvel::Tillwick {

// The content of a campaign that brings a gem offer.
struct GemOfferConfig : PopupCampaignContent, GemOfferTerms {
    static constexpr const char* FrameworkId = GemOfferIds::FrameworkId;

    std::string Type;
    // Optional in the JSON, so an offer without requirements is valid.
    std::vector<ChainRequirementConfig> Requirements;

    static const Kiln::JsonTable<GemOfferConfig>& JsonFields();
};

// Reads the campaigns of gem offers.
class GemOfferCampaignFactory : public CampaignFactory<GemOfferConfig> {
public:
    GemOfferCampaignFactory() : CampaignFactory(GemOfferConfig::FrameworkId) {}

protected:
    void CheckEnvelope(const Kestrun::EventData& event) const override;
    // Throws a ConfigParsingException for content that fails a check, instead of returning it.
    std::shared_ptr<const GemOfferConfig> ParseConfig(const Kiln::Json& data,
                                                      const std::string& contentInstanceId) const override;
};

} // namespace Quorvel::Tillwick
