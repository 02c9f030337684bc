#pragma once

#include "Tillwick.Game/campaigns/CampaignFactory.h"

#include <cstdint>
#include <vector>

namespace Quorvel::Tillwick {

// Allows at most Cap ads a day from day StartDay on. Days are counted from the installation.
struct InterstitialTierConfig {
    std::int32_t StartDay = 0;
    std::int32_t Cap = 0;

    static const Kiln::JsonTable<InterstitialTierConfig>& JsonFields();
};

// Where and how often interstitials may be shown.
struct InterstitialAdsConfig : CampaignContent {
    static constexpr std::size_t DailyCapTierCount = 3;

    bool GoalsEnabled = false;
    bool HarvestEnabled = false;
    bool CareerEnabled = false;
    std::vector<InterstitialTierConfig> DailyCapTiers; // the earliest first
    std::int32_t SessionProtectionSeconds = 0;         // without interstitials, at the start of each session
    std::int32_t CooldownSeconds = 0;                  // after an ad of any kind

    static const Kiln::JsonTable<InterstitialAdsConfig>& JsonFields();
};

// Reads the campaigns for interstitials.
class InterstitialAdsCampaignFactory : public CampaignFactory<InterstitialAdsConfig> {
public:
    InterstitialAdsCampaignFactory();

protected:
    // Rejects numbers in quotes or with a fraction: nobody should see more ads because of a mistake.
    void CheckEnvelope(const Kestrun::EventData& event) const override;
    void CheckContent(const InterstitialAdsConfig& config) const override;
};

} // namespace Quorvel::Tillwick
