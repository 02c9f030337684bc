#pragma once

#include "Tillwick.Game/ads/interstitials/InterstitialProgress.h"

#include <optional>
#include <string>

namespace Quorvel::Tillwick {

class GameService;
class IAdService;
class INoAdsEntitlement;
class InterstitialSessionClock;
class InterstitialStateRepository;
class MenuSlot;
class PopupHost;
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
    PriorityWindow, // something else is about to open
    MenuSlotBusy,
};

// Decides whether an ad may come between two parts of the game.
class InterstitialCheckOrder {
public:
    InterstitialCheckOrder(const GameService& game, const INoAdsEntitlement* noAds, const IAdService& ads,
                           const InterstitialSessionClock& clock, const InterstitialStateRepository& states,
                           const PopupHost& popups, const MenuSlot& slot)
        : _game(game), _noAds(noAds), _ads(ads), _clock(clock), _states(states), _popups(popups),
          _slot(slot) {}

    // Nothing when an ad may be shown. Asking changes nothing. The config may be null.
    std::optional<InterstitialSkipReason> FirstFailure(AdPlacement placement,
                                                       const InterstitialAdsConfig* config,
                                                       const InterstitialState& state) const;

    bool HasOtherPurchase() const;
    bool IsNoAdsActive() const;
    double CooldownSecondsLeft(int cooldownSeconds, const InterstitialState& state) const;
    // What is about to open, or nothing.
    std::string NextWindow() const;

private:
    const GameService& _game;
    const INoAdsEntitlement* _noAds; // without one, nobody can buy the ads away
    const IAdService& _ads;
    const InterstitialSessionClock& _clock;
    const InterstitialStateRepository& _states;
    const PopupHost& _popups;
    const MenuSlot& _slot;
};

} // namespace Quorvel::Tillwick
