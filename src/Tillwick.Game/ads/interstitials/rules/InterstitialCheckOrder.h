#pragma once

#include "Tillwick.Core/player/AdPlacement.h"

#include <cstdint>
#include <optional>

namespace Quorvel::Tillwick {

struct InterstitialAdsConfig;

// Why there is no ad, in the order in which it is looked at.
enum class InterstitialSkipReason {
    NoCampaign,
    PlacementDisabled,
    PurchaseRule, // who has paid for anything sees none
    TutorialNotDone,
    SessionProtection,
    Cooldown,
    DailyCap,
    AdInFlight,
    NotReady,
    PriorityWindow, // something else is open, or about to open
    MenuSlotBusy,
};

// All that speaks for and against an ad at one moment.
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

// Decides whether an ad may come between two parts of the game.
struct InterstitialCheckOrder {
    // Nothing when an ad may be shown.
    static std::optional<InterstitialSkipReason> FirstFailure(const InterstitialCheckInputs& inputs);
    static bool IsPlacementEnabled(const InterstitialAdsConfig& config, AdPlacement placement);
};

} // namespace Quorvel::Tillwick
