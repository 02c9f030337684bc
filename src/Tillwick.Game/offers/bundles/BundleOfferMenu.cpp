/*
 * Shows the current bundle's popup and decides whether its icon is visible. The constructor
 * derives two live values from the offer timer, the store's state and the saved bundle id.
 * Initialize subscribes to new offers, menu exits and the offer's end. Both ways of opening
 * without a tap pass through OpenSoon, which leaves the timing to PopupHost; OpenOfferMenu then
 * checks the state once more before it sets the menu.
 */
#include "Tillwick.Game/offers/bundles/BundleOfferMenu.h"

#include "Kiln/base/Random.h"
#include "Kiln/objects/Class.h"
#include "Tillwick.Core/Streams.h"
#include "Tillwick.Game/cloud/login/IConnectionCheckService.h"
#include "Tillwick.Game/config/GameSettings.h"
#include "Tillwick.Game/farm/FarmTimers.h"
#include "Tillwick.Game/farm/weather/Weather.h"
#include "Tillwick.Game/offers/bundles/OfferManager.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/shop/IStoreProducts.h"
#include "Tillwick.Game/ui/UIManager.h"
#include "Tillwick.Game/ui/UIState.h"
#include "Tillwick.Game/ui/menus/PopupHost.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<BundleOfferMenu> listed;

void BundleOfferMenu::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<BundleOfferMenu>(info).Member("ShowOfferButton", &BundleOfferMenu::ShowOfferButton);
}

// IsStoreOpen is declared before ShowOfferButton in the class and so is built first, which matters
// because ShowOfferButton combines it.
BundleOfferMenu::BundleOfferMenu(GameService& game, const OfferManager& offers, const FarmTimers& timers,
                                 const Weather& weather, const IConnectionCheckService& connection,
                                 const IStoreProducts& store, PopupHost& popups, UIState& uiState)
    : IsStoreOpen(RXExt::And(connection.IsConnected(), store.ProductDataFetched()).ToProperty()),
      ShowOfferButton(Kiln::CombineLatest(timers.OfferOn, IsStoreOpen, game.Player.CurrentOfferBundleID,
                                          [](bool on, bool isStoreOpen, const std::string& bundle) {
                                              return on && isStoreOpen &&
                                                     !OfferManager::IsPlotFiveOffer(bundle);
                                          })
                          .ToProperty()),
      _game(game), _offers(offers), _timers(timers), _weather(weather), _popups(popups), _uiState(uiState) {}

// A new offer opens by itself. One from an earlier visit does so only after the welcome popup, and only half
// of the time.
void BundleOfferMenu::Initialize() {
    auto& farm = *_game.Farm;
    // OpenOfferMenu sets CurrentOfferSeen, so a tap on the icon also makes a waiting request no
    // longer due.
    const auto isNews =
        Kiln::CombineLatest(_game.Player.CurrentOfferSeen, _game.UI->TutorialDone,
                            [](bool isSeen, bool isTutorialDone) { return !isSeen && isTutorialDone; });
    // Skip(1) drops the value present at subscription, which belongs to an earlier visit. The null
    // filter drops the change that an ending offer causes.
    farm.Add(_offers.CurrentOffer.Skip(1)
                 .Filter([](const auto& offer) { return offer != nullptr; })
                 .Subscribe([this, isNews](const auto&) { OpenSoon(isNews); }));
    farm.Add(_game.UI->MenuExits.Filter([](const MenuExit& exit) { return exit.menu == "welcomeBackPopup"; })
                 .Subscribe([this](const MenuExit&) { TryToForceOpenOfferMenu(); }));
    farm.Add(_timers.OfferOn.Filter(RXExt::IsFalse).Subscribe([this](bool) { Close(); }));
}

void BundleOfferMenu::OpenOfferMenu() {
    // The state is checked here and not only on request, because the popup may open much later,
    // when the offer has ended or the sun event is on.
    if (!_timers.OfferOn.Value() || _weather.SunEventOn.Value()) return;
    auto& player = _game.Player;
    const bool isForPlotFive = OfferManager::IsPlotFiveOffer(player.CurrentOfferBundleID.Value());
    // The fifth bed's offer leaves the flag alone, so an offer it interrupts keeps its own seen or
    // unseen state.
    if (!isForPlotFive) player.CurrentOfferSeen.Set(true);
    _uiState.MenuOpen.Set(std::make_shared<EmptyContextedMenu>(
        isForPlotFive ? MenuId::Plot5OfferPopup : MenuId::BundleOfferPopup, MenuType::Popup));
}

void BundleOfferMenu::TryToForceOpenOfferMenu() {
    // Only the finished tutorial is required here, not an unseen offer, so one that the player has
    // already looked at can open again.
    if (_timers.OfferOn.Value() && Kiln::Random::Shared().Next(0, 2) == 1) OpenSoon(_game.UI->TutorialDone);
}

void BundleOfferMenu::OpenSoon(const Kiln::Stream<bool>& isDue) {
    _opening = _popups.AskForOffer({.Name = "BundleOffer",
                                    .QuietSeconds = _game.settings.ForceOpenOfferMenuDelaySeconds,
                                    .IsDue = isDue,
                                    .Open = [this] { OpenOfferMenu(); }},
                                   ShowOfferButton);
}

void BundleOfferMenu::Close() const {
    // Another menu may be open when the time runs out, and it must stay open.
    const auto open = _uiState.MenuOpen.Value()->MenuId;
    if (open == MenuId::BundleOfferPopup || open == MenuId::Plot5OfferPopup)
        _uiState.MenuOpen.Set(Menu::None);
}

} // namespace Quorvel::Tillwick
