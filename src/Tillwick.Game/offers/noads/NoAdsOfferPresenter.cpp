/*
 * Opens and closes the No Ads popup and tells others how it was used. A new session may ask
 * PopupHost to open it; the changes of MenuOpen then lead to OnOpened and OnClosed, however the
 * popup was opened. _entryPoint ties these together: it is set while the popup is open, and is
 * sent with the events and with a purchase.
 */
#include "Tillwick.Game/offers/noads/NoAdsOfferPresenter.h"

#include "Tillwick.Core/Streams.h"
#include "Tillwick.Core/network/IServerTimeSync.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/offers/noads/NoAdsOfferManager.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/shop/store/IAPManager.h"
#include "Tillwick.Game/ui/UIState.h"
#include "Tillwick.Game/ui/menus/PopupHost.h"

#include <utility>

namespace Quorvel::Tillwick {

NoAdsOfferPresenter::NoAdsOfferPresenter(const GameService& game, const NoAdsOfferManager& offers,
                                         IAPManager& store, const IServerTimeSync& serverTime,
                                         PopupHost& popups, UIState& uiState)
    : _game(game), _offers(offers), _store(store), _serverTime(serverTime), _popups(popups),
      _uiState(uiState) {}

void NoAdsOfferPresenter::Initialize() {
    _subscriptions.Add(_game.Player.SessionNumber.Subscribe([this](std::int32_t) { AskIfDue(); }));
    _subscriptions.Add(_uiState.MenuOpen.Subscribe([this](const auto& menu) { OnMenuChanged(*menu); }));
    // It has been bought, or the offer has ended. Who is paying for it is let finish.
    const auto isNeeded = RXExt::Or(_offers.IsIconVisible(), _store.PurchaseInProgress);
    _subscriptions.Add(isNeeded.Subscribe([this](bool needed) {
        // Setting the menu leads to OnClosed. The icon is hidden by then, so this doesn't count as
        // closing without a purchase.
        if (!needed && _uiState.MenuOpen.Value() == Menu::NoAdsOfferPopup) _uiState.MenuOpen.Set(Menu::None);
    }));
}

void NoAdsOfferPresenter::AskIfDue() {
    constexpr auto longEnough = 28 * Kiln::ticksPerDay;
    constexpr double quietSeconds = 10; // offers that end soon go first
    const auto lastShown = _game.Player.NoAds.LastShownUtc;
    // Drops the request of the session before, so that two never wait at once.
    _opening = {};
    // A negative time means never shown. After a showing on day 1, day 28 is too early and day 29
    // at the same hour is due.
    if (lastShown >= 0 && _game.timeService.NowTicks() - lastShown < longEnough) return;
    const auto open = [this] {
        // This comes before the menu is set, or OnOpened would take the opening for one from the
        // Hud.
        _entryPoint = Auto;
        _uiState.MenuOpen.Set(Menu::NoAdsOfferPopup);
    };
    const auto isDue =
        Kiln::CombineLatest(_serverTime.IsServerTimeSyncedThisSession(), _offers.IsPending(),
                            [](bool isTimeSure, bool isPending) { return isTimeSure && !isPending; });
    _opening = _popups.AskForOffer({.Name = "NoAdsOffer",
                                    .QuietSeconds = quietSeconds,
                                    .IsDue = isDue,
                                    .Open = open},
                                   _offers.IsIconVisible());
}

void NoAdsOfferPresenter::OnMenuChanged(const Menu& menu) {
    if (menu.MenuId == MenuId::NoAdsOfferPopup)
        OnOpened();
    else if (!_entryPoint.empty())
        OnClosed();
}

void NoAdsOfferPresenter::OnOpened() {
    // If the player was faster, the waiting request must not open the popup again.
    _opening = {};
    if (_entryPoint.empty()) _entryPoint = Hud;
    // Openings by the player count too, and put off the next automatic one.
    _game.Player.NoAds.LastShownUtc = _game.timeService.NowTicks();
    if (_offers.Offer().Value()) Opened.Publish(_entryPoint);
}

void NoAdsOfferPresenter::OnClosed() {
    // Cleared before anything is sent, so the next menu change isn't taken for another closing.
    const auto entryPoint = std::exchange(_entryPoint, "");
    if (_offers.IsIconVisible().Value()) ClosedWithoutPurchase.Publish(entryPoint);
}

void NoAdsOfferPresenter::Buy(const NoAdsSale& sale) const {
    // The package travels with the payment, and PackageOf prefers it to the one last offered.
    _store.BuyIAP(*sale.Product, _entryPoint, {.NoAds = sale.Package});
}

} // namespace Quorvel::Tillwick
