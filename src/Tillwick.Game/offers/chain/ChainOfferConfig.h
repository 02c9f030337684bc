#pragma once

#include "Tillwick.Game/campaigns/CampaignFactory.h"
#include "Tillwick.Game/campaigns/ChainRequirementConfig.h"
#include "Tillwick.Game/campaigns/ConfigParts.h"
#include "Tillwick.Game/campaigns/PopupCampaignContent.h"
#include "Tillwick.Game/offers/chain/ChainCard.h"

namespace Quorvel::Tillwick {

// A card as makers write it, with exactly one reward.
struct ChainStepConfig {
    CurrencyConfig Currency;
    std::vector<RewardConfig> Rewards;

    static const Kiln::JsonTable<ChainStepConfig>& JsonFields();

    // What is wrong with it, if anything.
    std::optional<std::string> FindProblem() const;
    // Of a step that is right.
    ChainCard Card() const;
};

// The content of a campaign that brings a chain of cards. The player takes them one after the other.
struct ChainOfferConfig : PopupCampaignContent {
    static constexpr const char* FrameworkId = "chainOffer";
    static constexpr int MinCards = 2;
    static constexpr int MaxCards = 64;

    std::string OfferId;
    std::vector<ChainStepConfig> Steps;
    std::vector<ChainRequirementConfig> Requirements;

    static const Kiln::JsonTable<ChainOfferConfig>& JsonFields();
    std::vector<ChainCard> Cards() const;
};

// Reads these campaigns.
class ChainOfferCampaignFactory : public CampaignFactory<ChainOfferConfig> {
public:
    ChainOfferCampaignFactory() : CampaignFactory(ChainOfferConfig::FrameworkId) {}

protected:
    void CheckEnvelope(const Kestrun::EventData& event) const override;
    void CheckContent(const ChainOfferConfig& content) const override;
};

} // namespace Quorvel::Tillwick
