/*
 * Turns the collected inputs into the first reason against an ad, or nothing if no check fails.
 * The order of the rows decides which reason is reported, and
 * InterstitialCheckInputsBuilder::Build relies on it too.
 */
#include "Tillwick.Game/ads/interstitials/rules/InterstitialCheckOrder.h"

#include "Tillwick.Game/ads/interstitials/InterstitialAdsConfig.h"

namespace Quorvel::Tillwick {

std::optional<InterstitialSkipReason>
InterstitialCheckOrder::FirstFailure(const InterstitialCheckInputs& inputs) {
    using enum InterstitialSkipReason;
    // False without a config, so the second row fails as well, but NoCampaign comes first and is
    // the one returned.
    const bool isEnabled = inputs.Config && IsPlacementEnabled(*inputs.Config, inputs.Placement);
    // All rows are evaluated before the loop, so none may rely on an earlier one having passed.
    // NoCampaign must stay ahead of SessionProtection, because Build reads the config once that is
    // the first failure. The daily cap passes at 1 of 2 and fails at 2 of 2, or at 0 of 0.
    const std::pair<InterstitialSkipReason, bool> checks[] = {
        {NoCampaign, !inputs.Config},
        {PlacementDisabled, !isEnabled},
        {PurchaseRule, inputs.NoAdsActive || inputs.HasNonNoAdsPurchase},
        {TutorialNotDone, !inputs.TutorialDone},
        {SessionProtection, !inputs.ProtectionOver},
        {Cooldown, !inputs.CooldownOver},
        {DailyCap, inputs.ImpressionsInCycle >= inputs.CapForCycle},
        {AdInFlight, inputs.AdInFlight},
        {NotReady, !inputs.AdReady},
        {PriorityWindow, inputs.WindowOpenOrDue},
        {MenuSlotBusy, !inputs.MenuSlotFree},
    };
    for (const auto& [reason, fails] : checks)
        if (fails) return reason;
    return std::nullopt;
}

bool InterstitialCheckOrder::IsPlacementEnabled(const InterstitialAdsConfig& config, AdPlacement placement) {
    switch (placement) {
    case AdPlacement::goalsReward:
        return config.GoalsEnabled;
    case AdPlacement::harvestResults:
        return config.HarvestEnabled;
    case AdPlacement::careerReward:
        return config.CareerEnabled;
    // A placement not listed here stays off until it gets its own case.
    default:
        return false;
    }
}

} // namespace Quorvel::Tillwick
