#include "Tillwick.Game/ads/interstitials/rules/InterstitialCheckOrder.h"

#include "Tillwick.Game/ads/interstitials/InterstitialAdsConfig.h"

#include <gtest/gtest.h>

namespace Quorvel::Tillwick {

// Each case adds a reason that is checked before all earlier ones.
TEST(InterstitialCheckOrderTest, TheFirstReasonWins) {
    InterstitialAdsConfig config;
    config.HarvestEnabled = true;
    InterstitialCheckInputs inputs{.Config = &config,
                                   .Placement = AdPlacement::harvestResults,
                                   .TutorialDone = true,
                                   .ProtectionOver = true,
                                   .CooldownOver = true,
                                   .CapForCycle = 1,
                                   .AdReady = true,
                                   .MenuSlotFree = true};
    EXPECT_EQ(InterstitialCheckOrder::FirstFailure(inputs), std::nullopt);

    using enum InterstitialSkipReason;
    const std::pair<InterstitialSkipReason, std::function<void()>> cases[] = {
        {MenuSlotBusy, [&] { inputs.MenuSlotFree = false; }},
        {PriorityWindow, [&] { inputs.WindowOpenOrDue = true; }},
        {NotReady, [&] { inputs.AdReady = false; }},
        {AdInFlight, [&] { inputs.AdInFlight = true; }},
        {DailyCap, [&] { inputs.ImpressionsInCycle = 1; }},
        {Cooldown, [&] { inputs.CooldownOver = false; }},
        {SessionProtection, [&] { inputs.ProtectionOver = false; }},
        {TutorialNotDone, [&] { inputs.TutorialDone = false; }},
        {PurchaseRule, [&] { inputs.HasNonNoAdsPurchase = true; }},
        {PlacementDisabled, [&] { inputs.Placement = AdPlacement::goalsReward; }},
        {NoCampaign, [&] { inputs.Config = nullptr; }},
    };
    for (const auto& [reason, happen] : cases) {
        happen();
        EXPECT_EQ(InterstitialCheckOrder::FirstFailure(inputs), reason);
    }
}

} // namespace Quorvel::Tillwick
