#pragma once

#include "Tillwick.Game/campaigns/CampaignFactory.h"

#include <cstdint>
#include <vector>

namespace Quorvel::Tillwick {

// From this day after the installation on, so many ads a day.
struct InterstitialTierConfig {
    std::int32_t StartDay = 0;
    std::int32_t Cap = 0;

    static const Kiln::JsonTable<InterstitialTierConfig>& JsonFields();
};

// Where and how often ads may come between two parts of the game.
struct InterstitialAdsConfig : CampaignContent {
    static constexpr std::size_t DailyCapTierCount = 3;

    bool GoalsEnabled = false;
    bool HarvestEnabled = false;
    bool CareerEnabled = false;
    std::vector<InterstitialTierConfig> DailyCapTiers; // the earliest first
    std::int32_t SessionProtectionSeconds = 0;         // at the beginning of each session
    std::int32_t CooldownSeconds = 0;                  // after an ad of any kind

    static const Kiln::JsonTable<InterstitialAdsConfig>& JsonFields();
};

// Reads these campaigns.
class InterstitialAdsCampaignFactory : public CampaignFactory<InterstitialAdsConfig> {
public:
    InterstitialAdsCampaignFactory();

protected:
    // A number in quotes or with a fraction is a mistake, and nobody should see more ads because of it.
    void CheckEnvelope(const Kestrun::EventData& event) const override;
    void CheckContent(const InterstitialAdsConfig& config) const override;
};

} // namespace Quorvel::Tillwick
