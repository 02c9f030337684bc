/*
 * Decides when the current bundle can be bought and when its popup opens by itself. The
 * constructor builds two live values from the timers, the connection and the store. Initialize and
 * TryToForceOpenOfferMenu both end in OpenSoon, which hands PopupHost a request that calls
 * OpenOfferMenu. OpenOfferMenu looks at the offer and the weather only at that moment, because
 * either may have changed since the request.
 */
#include "Tillwick.Game/offers/BundleOfferMenu.h"

#include "Kiln/base/Random.h"
#include "Kiln/objects/Class.h"
#include "Tillwick.Core/Streams.h"
#include "Tillwick.Game/cloud/login/IConnectionCheckService.h"
#include "Tillwick.Game/config/GameSettings.h"
#include "Tillwick.Game/farm/FarmTimers.h"
#include "Tillwick.Game/farm/Weather.h"
#include "Tillwick.Game/offers/OfferPlacement.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/shop/IStoreProducts.h"
#include "Tillwick.Game/ui/UIState.h"
#include "Tillwick.Game/ui/menus/PopupHost.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<BundleOfferMenu> listed;

void BundleOfferMenu::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<BundleOfferMenu>(info)
        .Member("ShowOfferButton", &BundleOfferMenu::ShowOfferButton)
        .Operation("OpenOfferMenu", &BundleOfferMenu::OpenOfferMenu);
}

// IsForSale must be declared before ShowOfferButton, as members are initialized in the order of
// their declaration and the second value is built from the first. Without a store the last operand
// is a constant false, so neither value becomes true.
BundleOfferMenu::BundleOfferMenu(const GameService& game, const FarmTimers& timers, const Weather& weather,
                                 const IConnectionCheckService& connection, const IStoreProducts* store,
                                 PopupHost& popups, UIState& uiState)
    : IsForSale(RXExt::And(RXExt::And(timers.OfferOn, connection.IsConnected()),
                           store ? store->ProductDataFetched() : Kiln::Property<bool>(false))
                    .ToProperty()),
      ShowOfferButton(Kiln::CombineLatest(IsForSale, game.Player.CurrentOfferBundleID,
                                          [](bool isForSale, const std::string& bundle) {
                                              return isForSale && !OfferManager::IsPlotFiveOffer(bundle);
                                          })
                          .ToProperty()),
      _game(game), _timers(timers), _weather(weather), _popups(popups), _uiState(uiState) {}

// An offer that runs already doesn't greet the player.
void BundleOfferMenu::Initialize() {
    // Skip drops the value that OfferOn already has on subscribing, so only a later change to true
    // asks for the popup.
    _game.Farm->Add(
        _timers.OfferOn.Skip(1).Filter([](bool on) { return on; }).Subscribe([this](bool) { OpenSoon(); }));
}

void BundleOfferMenu::OpenOfferMenu() {
    // A running sun event blocks the popup, even after a tap on the button.
    if (!CanShowOfferPopup(_timers.OfferOn.Value(), _weather.SunEventOn.Value())) return;
    const bool isForPlotFive = OfferManager::IsPlotFiveOffer(_game.Player.CurrentOfferBundleID.Value());
    _uiState.MenuOpen.Set(std::make_shared<EmptyContextedMenu>(
        isForPlotFive ? MenuId::Plot5OfferPopup : MenuId::BundleOfferPopup, MenuType::Popup));
}

void BundleOfferMenu::TryToForceOpenOfferMenu() {
    if (_timers.OfferOn.Value() && Kiln::Random::Shared().Next(0, 2) == 1) OpenSoon();
}

void BundleOfferMenu::OpenSoon() {
    const bool isForPlotFive = OfferManager::IsPlotFiveOffer(_game.Player.CurrentOfferBundleID.Value());
    // The new request takes the place of the last one in _opening. ShowOfferButton stays false for
    // the fifth bed's bundle, so that request says outright that it has no icon.
    _opening = _popups.AskForOffer({.Name = "BundleOffer",
                                    .QuietSeconds = _game.settings.ForceOpenOfferMenuDelaySeconds,
                                    .IsDue = IsForSale,
                                    .Open = [this] { OpenOfferMenu(); }},
                                   isForPlotFive ? PopupHost::HasNoIcon : ShowOfferButton);
}

} // namespace Quorvel::Tillwick
