/*
 * Asks PopupHost to open the No Ads popup by itself and records when that happened. Each session
 * number that arrives makes a new request, and ShouldArm is checked again every second while it
 * waits. If another automatic offer opens first, this one is marked as skipped for the session.
 * Both outcomes are written to the player's AutoShow record, which ShouldArm consults, and saved
 * at once.
 */
#include "Tillwick.Game/offers/noads/window/NoAdsAutoShow.h"

#include "Tillwick.Core/network/IServerTimeSync.h"
#include "Tillwick.Game/ads/interstitials/rules/PriorityWindows.h"
#include "Tillwick.Game/cloud/config/IConfigsSettingsManager.h"
#include "Tillwick.Game/config/GameSettings.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/offers/noads/NoAdsOfferManager.h"
#include "Tillwick.Game/offers/noads/NoAdsOfferPolicy.h"
#include "Tillwick.Game/offers/noads/NoAdsPersistence.h"
#include "Tillwick.Game/offers/noads/window/NoAdsOfferPresenter.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/ui/UIState.h"
#include "Tillwick.Game/ui/menus/PopupHost.h"

#include <algorithm>

namespace Quorvel::Tillwick {

NoAdsAutoShow::NoAdsAutoShow(GameService& game, const NoAdsOfferManager& offers,
                             NoAdsOfferPresenter& presenter, const IAPManager& store,
                             const IConfigsSettingsManager& settings, const IServerTimeSync& serverTime,
                             NoAdsPersistence& persistence, PopupHost& popups, const UIState& uiState)
    : _game(game), _offers(offers), _presenter(presenter), _store(store), _settings(settings),
      _serverTime(serverTime), _persistence(persistence), _popups(popups), _uiState(uiState) {}

void NoAdsAutoShow::Initialize() {
    // Away from the main location nothing is subscribed, so no request is made and no skip is
    // recorded.
    if (!_game.IsMainLocation()) return;
    _subscriptions.Add(_game.Player.SessionNumber.Subscribe([this](std::int32_t) { Arm(); }));
    _subscriptions.Add(
        _uiState.MenuIdOpen.Filter(PriorityWindows::IsAutomaticOfferMenu).Subscribe([this](MenuId) {
            SkipForPromotion();
        }));
}

void NoAdsAutoShow::Dispose() {
    _subscriptions.End();
    // The request is replaced in every session and so isn't among the other subscriptions. It has
    // to be ended separately.
    _opening.End();
}

void NoAdsAutoShow::Arm() {
    constexpr double untilOthersHaveLoaded = 8;
    // A negative setting counts as 0, so the quiet time is at least 8 seconds: -5 gives 8, and 3
    // gives 11.
    const double delay = std::max(_game.settings.ForceOpenOfferMenuDelaySeconds, 0.0F);
    // The new request takes the place of the one from the session before. Its lambdas use this
    // object, so it must not outlast it. IsDue is polled because ShouldArm reads plain values that
    // don't announce their changes.
    _opening =
        _popups.AskForOffer({.Name = "NoAdsOffer",
                             .Rank = OfferRank::NoAds,
                             .QuietSeconds = delay + untilOthersHaveLoaded,
                             .IsDue = Kiln::Timer(0, 1).Map([this](std::int64_t) { return ShouldArm(); }),
                             .Open = [this] { OpenAutomatically(); }},
                            _offers.IsIconVisible());
}

bool NoAdsAutoShow::ShouldArm() const {
    const auto& player = _game.Player;
    // While a payment for No Ads is pending, the popup would offer something the player may
    // already have bought.
    return IsPromoGateOpen() && NoAdsOfferPolicy::PendingSkus(_store).empty() &&
           !player.NoAds.AutoShow.IsBlockedThisSession(player.SessionNumber.Value(),
                                                       _game.timeService.NowUTC());
}

// Whether the server's time is known, and neither the farm nor its offers are about to be replaced.
bool NoAdsAutoShow::IsPromoGateOpen() const {
    return _settings.State().Value() == ConfigsSettingsStateType::SettingsApplied &&
           _serverTime.IsServerTimeSyncedThisSession().Value() && !_game.Player.CloudSyncConflict.Value();
}

void NoAdsAutoShow::OpenAutomatically() {
    // If the popup didn't open, nothing is recorded, so the failed attempt doesn't count as shown.
    if (!_presenter.Open(NoAdsEntryPoint::Auto)) return;
    auto& record = _game.Player.NoAds.AutoShow;
    // The record is changed before it is saved. If saving fails, the change still holds in memory
    // while the game runs.
    record.AutoShownSession = _game.Player.SessionNumber.Value();
    record.LastAutoShownUtc = _game.timeService.NowTicks();
    _persistence.Save("auto_shown");
}

// One offer in a session is enough, even if the player has opened it.
void NoAdsAutoShow::SkipForPromotion() {
    if (_opening.Ended()) return; // this offer itself is opening
    // A skip counts only if this offer could have opened now. With its icon hidden, or while
    // ShouldArm says no, the other offer took nothing away from it.
    if (!_offers.IsIconVisible().Value() || !ShouldArm()) return;
    _game.Player.NoAds.AutoShow.PromoSkippedSession = _game.Player.SessionNumber.Value();
    _persistence.Save("promo_skipped");
}

} // namespace Quorvel::Tillwick
