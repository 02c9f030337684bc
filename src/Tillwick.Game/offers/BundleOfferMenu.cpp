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

namespace Quorvel::Tillwick {

static const Kiln::Listed<BundleOfferMenu> listed;

void BundleOfferMenu::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<BundleOfferMenu>(info)
        .Member("ShowOfferButton", &BundleOfferMenu::ShowOfferButton)
        .Operation("OpenOfferMenu", &BundleOfferMenu::OpenOfferMenu);
}

BundleOfferMenu::BundleOfferMenu(const GameService& game, const FarmTimers& timers, const Weather& weather,
                                 const IConnectionCheckService& connection, const IStoreProducts* store,
                                 UIState& uiState)
    : ShowOfferButton(
          Kiln::CombineLatest(timers.OfferOn, game.Player.CurrentOfferBundleID, connection.IsConnected(),
                              store ? store->ProductDataFetched() : Kiln::Property<bool>(false),
                              [](bool on, const std::string& bundle, bool connected, bool fetched) {
                                  return on && !OfferManager::IsPlotFiveOffer(bundle) && connected && fetched;
                              })
              .ToProperty()),
      _game(game), _timers(timers), _weather(weather), _connected(connection.IsConnected()),
      _storeDataFetched(store ? store->ProductDataFetched() : Kiln::Property<bool>(false)),
      _uiState(uiState) {}

// An offer that runs already doesn't greet the player.
void BundleOfferMenu::Initialize() {
    _game.Farm->Add(
        _timers.OfferOn.Skip(1).Filter([](bool on) { return on; }).Subscribe([this](bool) { OpenSoon(); }));
}

void BundleOfferMenu::OpenOfferMenu() {
    if (!CanShowOfferPopup(_timers.OfferOn.Value(), _weather.SunEventOn.Value())) return;
    const bool isForPlotFive = OfferManager::IsPlotFiveOffer(_game.Player.CurrentOfferBundleID.Value());
    _uiState.MenuOpen.Set(std::make_shared<EmptyContextedMenu>(
        isForPlotFive ? MenuId::Plot5OfferPopup : MenuId::BundleOfferPopup, MenuType::Popup));
}

void BundleOfferMenu::TryToForceOpenOfferMenu() {
    if (_timers.OfferOn.Value() && Kiln::Random::Shared().Next(0, 2) == 1) OpenSoon();
}

Kiln::Stream<bool> BundleOfferMenu::AutomaticOfferOpenGate(const Kiln::Stream<bool>& connected,
                                                           const Kiln::Stream<bool>& storeDataFetched,
                                                           const Kiln::Stream<bool>& noMenuOpen) {
    return RXExt::And(RXExt::And(connected, storeDataFetched), noMenuOpen);
}

// Once nothing has been in the way for a while.
void BundleOfferMenu::OpenSoon() {
    const auto noMenuOpen =
        _uiState.MenuOpen.Map([](const Menu::Handle& menu) { return menu == Menu::None; });
    _game.Farm->Add(AutomaticOfferOpenGate(_connected, _storeDataFetched, noMenuOpen)
                        .Debounce(_game.settings.ForceOpenOfferMenuDelaySeconds)
                        .First([](bool isFree) { return isFree; })
                        .Subscribe([this](bool) { OpenOfferMenu(); }));
}

} // namespace Quorvel::Tillwick
