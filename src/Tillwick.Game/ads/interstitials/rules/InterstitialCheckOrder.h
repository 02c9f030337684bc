#pragma once

#include "Tillwick.Core/player/AdPlacement.h"

#include <cstdint>
#include <optional>

namespace Quorvel::Tillwick {

struct InterstitialAdsConfig;

// Why there is no interstitial, in the order of the checks.
enum class InterstitialSkipReason {
    NoCampaign,
    PlacementDisabled,
    PurchaseRule, // No Ads is active, or the player has bought anything else
    TutorialNotDone,
    SessionProtection,
    Cooldown,
    DailyCap,
    AdInFlight,
    NotReady,
    PriorityWindow, // something more important is open, or about to open
    MenuSlotBusy,
};

// The facts that decide whether an interstitial is allowed.
struct InterstitialCheckInputs {
    const InterstitialAdsConfig* Config = nullptr; // null while there is no campaign
    AdPlacement Placement = AdPlacement::none;
    bool HasNonNoAdsPurchase = false;
    bool NoAdsActive = false;
    bool TutorialDone = false;
    bool ProtectionOver = false;
    bool CooldownOver = false;
    std::int32_t ImpressionsInCycle = 0;
    std::int32_t CapForCycle = 0;
    bool AdInFlight = false;
    bool AdReady = false;
    bool WindowOpenOrDue = false;
    bool MenuSlotFree = false;
};

// Decides whether an interstitial is allowed.
struct InterstitialCheckOrder {
    // Returns nothing if an ad may be shown.
    static std::optional<InterstitialSkipReason> FirstFailure(const InterstitialCheckInputs& inputs);
    static bool IsPlacementEnabled(const InterstitialAdsConfig& config, AdPlacement placement);
};

} // namespace Quorvel::Tillwick
