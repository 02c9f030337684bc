#pragma once

#include "Tillwick.Game/campaigns/ChainRequirementConfig.h"
#include "Tillwick.Game/campaigns/ConfigParts.h"
#include "Tillwick.Game/campaigns/PopupCampaignContent.h"

#include <vector>

namespace Quorvel::Tillwick {

// A card as written in the campaign.
struct ChainStepConfig {
    CurrencyConfig Currency;
    std::vector<RewardConfig> Rewards; // exactly one

    static const Kiln::JsonTable<ChainStepConfig>& JsonFields();
    const RewardConfig& Reward() const { return Rewards.front(); }
};

// The content of a campaign that brings a chain of cards, to be claimed one after the other.
struct ChainOfferConfig : PopupCampaignContent {
    std::string OfferId;
    std::vector<ChainStepConfig> Steps;
    std::vector<ChainRequirementConfig> Requirements;

    static const Kiln::JsonTable<ChainOfferConfig>& JsonFields();
};

} // namespace Quorvel::Tillwick
