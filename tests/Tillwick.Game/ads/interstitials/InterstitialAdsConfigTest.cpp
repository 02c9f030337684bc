#include "Tillwick.Game/ads/interstitials/InterstitialAdsConfig.h"

#include "Tillwick.Game/ads/interstitials/rules/InterstitialAllowance.h"

#include <gtest/gtest.h>

#include <cstring>

namespace Quorvel::Tillwick {

static Campaign::Pointer Parse(const std::string& data) {
    return InterstitialAdsCampaignFactory().ParseCampaign(
        {.CampaignId = "ads",
         .ContentInstanceId = "v1",
         .Data = Kiln::Json::Parse(data),
         .StartAt = Kiln::DateTime(2030, 1, 1),
         .EndAt = Kiln::DateTime(Kiln::DateTime::maxTicks)});
}

TEST(InterstitialAdsConfigTest, ReadsTheDailyCapsAndRefusesInvalidCampaigns) {
    const std::string good = R"({"goals_enabled": true, "harvest_enabled": false, "career_enabled": false,
        "session_protection_seconds": 120, "cooldown_seconds": 180, "daily_cap_tiers": [
        {"start_day": 1, "cap": 2}, {"start_day": 3, "cap": 4}, {"start_day": 7, "cap": 6}]})";
    const auto campaign = Parse(good);
    const auto& config = campaign->As<InterstitialAdsConfig>();
    std::vector<int> caps;
    for (int day = 0; day <= 8; ++day)
        caps.push_back(InterstitialAllowance::CapFor(day, config));
    EXPECT_EQ(caps, (std::vector{0, 2, 2, 4, 4, 4, 4, 6, 6}));

    const struct {
        const char *part, *mistake, *reason;
    } cases[] = {
        {"180", "180.5", "cooldown_seconds is Float, expected an integer"},
        {"180", "-1", "cooldown_seconds must not be negative, got -1"},
        {"true", "\"true\"", "goals_enabled is String, expected a boolean"},
        {", {\"start_day\": 7, \"cap\": 6}", "", "daily_cap_tiers must hold exactly 3 tiers, got 2"},
        {"{\"start_day\": 1, \"cap\": 2}", "5",
         "daily_cap_tiers index 0: is Integer, expected an object with start_day and cap"},
        {"\"cap\": 4", "\"top\": 4", "daily_cap_tiers index 1: cap is missing"},
        {"\"start_day\": 1, \"cap\": 2", "\"start_day\": 0, \"cap\": -1",
         "daily_cap_tiers index 0: cap must not be negative, got -1"},
        {"\"start_day\": 7", "\"start_day\": 3",
         "daily_cap_tiers index 2: start_day (3) must be higher than the previous tier's (3)"},
    };
    for (const auto& [part, mistake, reason] : cases)
        try {
            std::string bad = good;
            Parse(bad.replace(good.find(part), std::strlen(part), mistake));
            ADD_FAILURE() << reason;
        } catch (const ConfigParsingException& error) {
            EXPECT_EQ(error.what(), "[Interstitial] v1: " + std::string(reason) + ".");
        }
}

} // namespace Quorvel::Tillwick
