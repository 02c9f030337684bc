#pragma once

#include "Tillwick.Core/player/AdPlacement.h"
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
    static constexpr const char* FrameworkId = "interstitialAds";
    static constexpr std::size_t DailyCapTierCount = 3;
    static constexpr int DefaultCooldownSeconds = 180; // while there is no campaign

    bool GoalsEnabled = false;
    bool HarvestEnabled = false;
    bool CareerEnabled = false;
    std::vector<InterstitialTierConfig> DailyCapTiers; // the earliest first
    std::int32_t SessionProtectionSeconds = 0;         // at the beginning of each session
    std::int32_t CooldownSeconds = 0;                  // after an ad of any kind

    bool IsEnabled(AdPlacement placement) const;
    bool IsAnyEnabled() const { return GoalsEnabled || HarvestEnabled || CareerEnabled; }
    // How many ads may be seen on this day after the installation: never one on the first.
    std::int32_t CapOn(std::int64_t day) const;

    static const Kiln::JsonTable<InterstitialAdsConfig>& JsonFields();
};

class InterstitialAdsCampaignFactory : public CampaignFactory<InterstitialAdsConfig> {
public:
    InterstitialAdsCampaignFactory() : CampaignFactory(InterstitialAdsConfig::FrameworkId) {}

protected:
    // A number in quotes or with a fraction is a mistake, and nobody should see more ads because of it.
    void CheckEnvelope(const Kestrun::EventData& event) const override;
    void CheckContent(const InterstitialAdsConfig& config) const override;
};

} // namespace Quorvel::Tillwick
