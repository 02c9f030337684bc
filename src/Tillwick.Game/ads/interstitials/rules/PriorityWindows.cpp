/*
 * Finds the most important window that is open or about to open. The constructor builds an ordered
 * list of named probes, and each query runs them against the current state, so nothing has to be
 * updated when a window opens or closes. FirstOpenOrDue also takes in the next popup from the
 * host, even one that has no probe.
 */
#include "Tillwick.Game/ads/interstitials/rules/PriorityWindows.h"

#include "Tillwick.Core/ui/IErrorWindowService.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/progression/career/PlayerXp.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/ui/UIManager.h"
#include "Tillwick.Game/ui/menus/PopupHost.h"

#include <algorithm>
#include <array>

namespace Quorvel::Tillwick {

// The probes keep references to the game, the UI state and the error service, and the host is kept
// too, so all four must outlive this object.
PriorityWindows::PriorityWindows(const GameService& game, const UIState& uiState,
                                 const IErrorWindowService& errors, const PopupHost& popups)
    : _popups(popups) {
    using enum MenuId;
    // Reads the open menu at each call; reading it once here would freeze the answer at
    // construction.
    const auto openMenu = [&uiState] { return uiState.MenuOpen.Value()->MenuId; };
    const auto isOpen = [openMenu](auto... menus) { return ((openMenu() == menus) || ...); };
    const auto isShown = [&game](auto... overlays) { return (game.UI->Overlay(overlays).IsActive() || ...); };
    // The helper lambdas are captured by copy, because they are locals that end with the
    // constructor, while the services are captured by reference. The order matters if several
    // windows are open: ErrorWindow is reported before RateUs.
    _probes = {
        {"ErrorWindow",
         [=, &game, &errors] {
             return game.IsDiskFullDialogVisible || isOpen(NoInternetPopup) || errors.IsVisible() ||
                    isShown("adSkipped", "adFailed", "adNoInternet", "adNotAvailable");
         }},
        {"CloudSyncSelection",
         [=, &game] { return isOpen(SyncPopup) || game.Player.CloudSyncConflict.Value(); }},
        {"CareerLevelUp",
         [=, &game] { return isOpen(FarmerCareerLevelUp) || game.PlayerXp.CanUpgrade.Value(); }},
        {"EventRewardClaim", [=] { return isOpen(EventFarmStatusFullScreen, ClaimEventRewardsFullScreen); }},
        {"AutomaticOffer", [=] { return IsAutomaticOfferMenu(openMenu()); }},
        {"RateUs", [=] { return isOpen(ReviewMenu); }},
        {"EventFarmUnlocked", [=] { return isOpen(EventFarmUnlockedPopup); }},
        {"EventGoalCompleted", [=] { return isOpen(EventGoalGompletedOverlay); }},
        {"ShoeboxSequence", [=] { return isShown("GachaboxOpenSequence"); }},
        {"WelcomeBack", [=] { return isOpen(welcomeBackPopup); }},
        {"Payday", [=] { return isShown("payDayImminentPopup"); }},
        {"MainReloading", [&game] { return game.ReloadingMain; }},
    };
}

std::string PriorityWindows::FirstOpenOrDue() const {
    const std::string next = _popups.NextName();
    // A waiting popup takes the place of the probe with its name: with "Payday" next and the
    // review menu open, the result is "RateUs", which stands earlier. An empty next matches no
    // probe, so only the open windows count.
    for (const auto& [name, isOpenOrDue] : _probes)
        if (next == name || isOpenOrDue()) return name;
    return next; // another popup that is about to open, or nothing
}

bool PriorityWindows::IsAutomaticOfferMenu(MenuId menu) {
    using enum MenuId;
    // An offer menu missing from this list isn't recognised while it is open, so a new one has to
    // be added here.
    constexpr std::array AutomaticOfferMenus{BundleOfferPopup, EarlyOfferPopup, Plot5OfferPopup,
                                             CouponDiscovery,  CouponActivated, ChainOfferPopup,
                                             GemOfferPopup,    NoAdsOfferPopup};
    return std::ranges::find(AutomaticOfferMenus, menu) != AutomaticOfferMenus.end();
}

} // namespace Quorvel::Tillwick
