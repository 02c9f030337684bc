/*
 * Decides whether an interstitial may be shown by running a fixed list of checks and returning the
 * reason of the first that fails. The answer is worked out anew each time from the game, the ad
 * service, the session clock and the state passed in. The helpers behind the checks are public, so
 * the purchase, cooldown and window rules can also be asked one by one.
 */
#include "Tillwick.Game/ads/interstitials/InterstitialCheckOrder.h"

#include "Tillwick.Ads/IAdService.h"
#include "Tillwick.Game/ads/INoAdsEntitlement.h"
#include "Tillwick.Game/ads/interstitials/InterstitialAdsConfig.h"
#include "Tillwick.Game/ads/interstitials/InterstitialSessionClock.h"
#include "Tillwick.Game/ads/interstitials/InterstitialStateRepository.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/ui/UIManager.h"
#include "Tillwick.Game/ui/menus/MenuSlot.h"
#include "Tillwick.Game/ui/menus/PopupHost.h"

#include <algorithm>
#include <functional>

namespace Quorvel::Tillwick {

std::optional<InterstitialSkipReason>
InterstitialCheckOrder::FirstFailure(AdPlacement placement, const InterstitialAdsConfig* config,
                                     const InterstitialState& state) const {
    using enum InterstitialSkipReason;
    // The order decides which reason is given when several apply. NoCampaign must stay first,
    // because later checks dereference config; as lambdas, they don't run until the loop reaches
    // them.
    const std::pair<InterstitialSkipReason, std::function<bool()>> checks[] = {
        {NoCampaign, [&] { return !config; }},
        {PlacementDisabled, [&] { return !config->IsEnabled(placement); }},
        {PurchaseRule, [&] { return IsNoAdsActive() || HasOtherPurchase(); }},
        {TutorialNotDone, [&] { return !_game.UI->TutorialDone.Value(); }},
        {SessionProtection,
         [&] { return _clock.ProtectionRemainingSeconds(config->SessionProtectionSeconds) != 0.0; }},
        {Cooldown, [&] { return CooldownSecondsLeft(config->CooldownSeconds, state) > 0; }},
        {DailyCap, [&] { return state.ImpressionsInCycle >= state.CapForCycle; }},
        {AdInFlight, [&] { return _ads.FullScreenAdInFlight().Value() || state.AdOnScreen; }},
        {NotReady, [&] { return !_ads.InterstitialReady().Value(); }},
        {PriorityWindow, [&] { return !NextWindow().empty(); }},
        {MenuSlotBusy, [&] { return !_slot.IsMenuSlotFree.Value(); }},
    };
    for (const auto& [reason, fails] : checks)
        if (fails()) return reason;
    return std::nullopt;
}

bool InterstitialCheckOrder::HasOtherPurchase() const {
    return _game.Player.NoAds.HasNonNoAdsPurchase;
}

// A null entitlement counts as not active.
bool InterstitialCheckOrder::IsNoAdsActive() const { return _noAds && _noAds->IsActive().Value(); }

// The last ad of this start counts even if the save doesn't know it. Without the server's time only what has
// passed since the start can be trusted.
double InterstitialCheckOrder::CooldownSecondsLeft(int cooldownSeconds,
                                                   const InterstitialState& state) const {
    const auto now = _game.timeService.NowTicks();
    const auto& last = _ads.LastFullScreenAdEnd();
    const double afterLast =
        last ? InterstitialCooldown{last->EndedUtc.Ticks(), cooldownSeconds}.SecondsLeft(now) : 0;
    // Without reliable time, the whole cooldown is counted from the start of play: with 180
    // seconds and 50 played, 130 are left. After 200 the result is -20, which the check treats as
    // over.
    const double afterSaved = !_states.IsTimeReliable() ? cooldownSeconds - _clock.SecondsOfPlay()
                              : state.Cooldown          ? state.Cooldown->SecondsLeft(now)
                                                        : 0;
    // The longer wait wins, so an expired saved cooldown can't cut short the one after the latest
    // ad, nor the other way round.
    return std::max(afterLast, afterSaved);
}

std::string InterstitialCheckOrder::NextWindow() const {
    // A reload takes precedence over a waiting popup. An empty name means that nothing is about to
    // open, which lets the PriorityWindow check pass.
    return _game.ReloadingMain ? "MainReloading" : _popups.NextName();
}

} // namespace Quorvel::Tillwick
