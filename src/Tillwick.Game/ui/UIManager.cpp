/*
 * Ties the open menu to the rest of the interface: it derives visibility streams for the HUD, the
 * sky and the buttons, and opens or closes menus and overlays in answer to game events and clicks.
 * Init sets up the properties that views follow, and OnStart then adds the subscriptions that act
 * on them. Much of the logic reads the menu state in _uiState, which OpenMenu changes, so code
 * that needs the old menu must read it first. Closing a farm popup or an overlay also publishes
 * the reason to MenuExits.
 */
#include "Tillwick.Game/ui/UIManager.h"

#include "Kiln/base/EnumText.h"
#include "Kiln/engine/Engine.h"
#include "Kiln/objects/Class.h"
#include "Tillwick.Core/Consts.h"
#include "Tillwick.Core/Streams.h"
#include "Tillwick.Core/scene/SceneBinding.h"
#include "Tillwick.Game/events/ClaimMenu.h"
#include "Tillwick.Game/events/EventRunner.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/farm/plots/FarmPlots.h"
#include "Tillwick.Game/farm/plots/PlotManager.h"
#include "Tillwick.Game/farm/season/IHarvestManager.h"
#include "Tillwick.Game/progression/career/PlayerXp.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/ui/hud/Banners.h"
#include "Tillwick.Game/ui/hud/HudGate.h"
#include "Tillwick.Game/ui/hud/RewardFlight.h"
#include "Tillwick.Game/ui/menus/PopupHost.h"
#include "Tillwick.Game/ui/parts/TransitionAnimator.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<UIManager> listed;

void UIManager::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<UIManager>(info)
        .Field("overlays", &UIManager::_overlays)
        .Field("Notifications", &UIManager::Notifications)
        .Field("Rewards", &UIManager::Rewards)
        .Field("firstLevelButtons", &UIManager::_firstLevelButtons)
        .Field("toggleButtons", &UIManager::_toggleButtons)
        .Member("ToggleMenuOn", &UIManager::ToggleMenuOn)
        .Member("CompetitiveMenuOpen", &UIManager::CompetitiveMenuOpen)
        .Member("DailyLoginMenuOpen", &UIManager::DailyLoginMenuOpen)
        .Member("FirstLevelButtonsVisible", &UIManager::FirstLevelButtonsVisible)
        .Member("UIToggled", &UIManager::UIToggled)
        .Member("ObjectClicks", &UIManager::ObjectClicks)
        .Member("SunEventToggled", &UIManager::SunEventToggled)
        .Member("SunEventShown", &UIManager::SunEventShown)
        .Member("CloudEventShown", &UIManager::CloudEventShown)
        .Member("TutorialDone", &UIManager::TutorialDone)
        .Member("HudHiddenByMenu", &UIManager::HudHiddenByMenu)
        .Member("SkyHiddenByMenu", &UIManager::SkyHiddenByMenu)
        .Member("IsFarmCovered", &UIManager::IsFarmCovered)
        .Member("FirstLevelButtonsShown", &UIManager::FirstLevelButtonsShown)
        .Operation("clickObject", &UIManager::clickObject)
        .Operation("closeMenus", &UIManager::closeMenus)
        .Operation("OpenSeedHelpMenu", &UIManager::OpenSeedHelpMenu)
        .Operation("CloseChooseCropMenu", &UIManager::CloseChooseCropMenu)
        .Operation("OpenHarvestLockedPopup", &UIManager::OpenHarvestLockedPopup)
        .Operation("QuitApplicationFromAndroidQuitMenu", &UIManager::QuitApplicationFromAndroidQuitMenu)
        .Operation("CloseAdNotAvailable", &UIManager::CloseAdNotAvailable)
        .Operation("CloseAdNoInternetPopUp", &UIManager::CloseAdNoInternetPopUp);
}

// Not in OnStart, because views follow these streams as soon as they are created.
void UIManager::Init() {
    CompetitiveMenuOpen.Follow(IsOpen(MenuId::playerGoals));
    DailyLoginMenuOpen.Follow(IsOpen(MenuId::dailyLoginMenu));
    // True is the normal state, in which the HUD may show; the sun or a harvest event under way
    // makes it false.
    UIToggled.Follow(Kiln::CombineLatest(SunHidesHud, _game->HarvestManager->HarvestEventOnGoing(),
                                         [](bool sun, bool harvest) { return !sun && !harvest; }));
    // Needs all three: the buttons are switched on, no event hides the HUD, and the open menu
    // tolerates buttons.
    _hasButtons.Follow(Kiln::CombineLatest(_buttonsOn, UIToggled, _uiState->MenuOpen,
                                           [](bool on, bool toggled, const Menu::Handle& menu) {
                                               return on && toggled && !HidesButtons(*menu);
                                           }));
    // Turning the toggle menu on hides only the first-level buttons. The toggle buttons follow
    // _hasButtons itself in OnStart, so they stay.
    FirstLevelButtonsVisible.Follow(RXExt::And(_hasButtons, RXExt::Not(ToggleMenuOn)));
}

void UIManager::OnStart() {
    // The selection can also be empty, and that must not open the crop menu.
    Add(_game->Plots.SelectCropForPlot.Filter([](const Kiln::Ref<PlotManager>& plot) { return bool(plot); })
            .Subscribe([this](const auto&) { OpenMenu(Menu::ChooseCropMenu); }));
    TellOfLevels();
    // Closes the quit popup if the player leaves the game another way.
    Add(Kiln::Engine::Current().WhenPaused().Subscribe([this](bool) {
        // Any other menu stays open across a pause.
        if (_uiState->MenuOpen.Value() == Menu::androidQuitPopup) OpenMenu(Menu::None);
    }));
    Add(RXExt::SubscribeToActive(FirstLevelButtonsShown(), *_firstLevelButtons));
    Add(RXExt::SubscribeToActive(HudGate(_hasButtons, HudHiddenByMenu()), *_toggleButtons));
    _game->arguments.MainLoaded();
    WaitForScene();
}

// Announces each level once, unless it was reached on the very screen where players claim levels.
void UIManager::TellOfLevels() {
    // The level's value is ignored, but its change sends again. If the player goes from level 4 to
    // 5 and can upgrade once more, CanUpgrade stays true, and only the level tells that there is
    // news.
    const auto nextIsReady = Kiln::CombineLatest(_game->PlayerXp.CanUpgrade, _game->Player.Level,
                                                 [](bool isReady, std::int32_t) { return isReady; });
    Add(nextIsReady.Subscribe([this](bool isReady) {
        const bool isNews = isReady && _uiState->MenuOpen.Value() != Menu::FarmerCareerScreen;
        // Assigning replaces the subscription held before, so one request at most is kept, and
        // none when there is nothing to announce.
        _levelUp = isNews ? _popups->Ask({.Name = "CareerLevelUp", .Menu = Menu::FarmerCareerLevelUp})
                          : Kiln::Subscription();
    }));
}

// The farm counts as started when the clouds are gone, or after a while if they never go.
void UIManager::WaitForScene() {
    const auto& clouds = _game->arguments.Transition;
    // Without a transition this stream is left empty, and the timer below decides alone.
    const auto gone = clouds ? clouds->OnceFinished().Map([](auto) { return true; }) : Kiln::Stream<bool>();
    const auto longest = Kiln::Timer(5).Map([](std::int64_t) { return true; });
    // First takes whichever comes sooner, so the later signal doesn't start the scene again.
    Add(Kiln::Merge(gone, longest).First().Subscribe([this](bool) { _game->IsSceneStarted.Set(true); }));
}

Kiln::Stream<bool> UIManager::IsOpen(MenuId id) const {
    return _uiState->MenuIdOpen.Map([id](MenuId open) { return open == id; });
}

Kiln::Stream<bool> UIManager::HudHiddenByMenu() const { return HudHidingMenu(_uiState->MenuOpen); }

Kiln::Stream<bool> UIManager::FirstLevelButtonsShown() const {
    return HudGate(FirstLevelButtonsVisible, HudHiddenByMenu());
}

// Shows something only while it is wanted, the toggle menu is off and no event hides the HUD. The
// gate uses the sky's condition, which is stricter than the HUD's because any open page counts
// too.
Kiln::Stream<bool> UIManager::butHideWhenUiToggled(const Kiln::Stream<bool>& shown) const {
    return HudGate(Kiln::CombineLatest(
                       shown, ToggleMenuOn, UIToggled,
                       [](bool isShown, bool plants, bool toggled) { return isShown && !plants && toggled; }),
                   SkyHiddenByMenu());
}

Kiln::Stream<bool> UIManager::SkyHiddenByMenu() const {
    // Going from one open page to two gives true both times, and Distinct drops the repeat.
    return RXExt::Or(HudHiddenByMenu(), _uiState->OpenPages.Map([](int pages) { return pages > 0; }))
        .Distinct();
}

Kiln::Stream<bool> UIManager::IsFarmCovered() const {
    return _uiState->MenuOpen
        .Map([](const Menu::Handle& menu) {
            // Every other menu counts as covering the farm, popups as well as pages.
            return menu != Menu::None && menu != Menu::LegacyHUDManagerPopup;
        })
        .Distinct();
}

Kiln::Stream<bool> UIManager::AutomaticOfferOpenGate(const Kiln::Stream<bool>& connected,
                                                     const Kiln::Stream<bool>& storeDataFetched,
                                                     const Kiln::Stream<bool>& noMenuOpen) {
    return RXExt::And(RXExt::And(connected, storeDataFetched), noMenuOpen);
}

// Menus

void UIManager::closeMenus(const std::string& exitReason) {
    // Kept before OpenMenu changes the state, because the exit published at the end must name the
    // menu that was left.
    const auto menu = _uiState->MenuOpen.Value();
    const bool isOfFarm = menu->MenuType == MenuType::FarmPopup;
    // AskForNotificationsPopup can be opened from the harvest's menu, which then opens again.
    const auto next =
        menu == Menu::AskForNotificationsPopup ? _uiState->PreviousMenuOpen.Value() : Menu::None;
    // Other menus, such as full-screen pages, are left open here.
    if (isOfFarm || menu == Menu::LegacyHUDManagerPopup) OpenMenu(next);
    // Published after the next menu is open, and only for farm popups; the legacy popup closes
    // without a report.
    if (isOfFarm) MenuExits.Publish({Kiln::EnumText(menu->MenuId), exitReason});
}

void UIManager::OpenSeedHelpMenu() {
    // Closing first reports the exit of an open farm popup; opening the help directly would
    // replace that popup without a report.
    closeMenus("OpenedSeedHelpMenu");
    OpenMenu(Menu::seedHelpMenu);
}

void UIManager::CloseChooseCropMenu(const std::string&) {
    // By now another menu may have taken its place, and that one must stay.
    if (_uiState->MenuOpen.Value() == Menu::ChooseCropMenu) OpenMenu(Menu::None);
}

void UIManager::OpenAndroidQuitMenu() {
    // Does nothing while a menu is open, so the quit popup never replaces one.
    if (_uiState->MenuOpen.Value() == Menu::None) OpenMenu(Menu::androidQuitPopup);
}

// Quitting pauses the game first, which pays outstanding coins and saves.
void UIManager::QuitApplicationFromAndroidQuitMenu() {
    // Saved before Quit is called, with a reason that tells this save from others.
    _saveLoad->Save(_game->Player, Consts::SaveReasonAppQuit);
    Kiln::Engine::Current().Quit();
}

void UIManager::AutoOpenEventFarmFTUEPopup() {
    auto& seen = _game->Player.EventFTUESeen;
    // The first three calls show the introduction and raise the count from 0 to 3; from the fourth
    // on, the event's status page opens instead.
    if (seen.Value() < 3) {
        seen.Set(seen.Value() + 1);
        OpenMenu(Menu::EventFarmFTUEPopup);
    } else {
        OpenMenu(std::make_shared<ClaimMenu>(MenuId::EventFarmStatusFullScreen, MenuType::FullScreen,
                                             _game->CurrentEventRunner()));
    }
}

void UIManager::OpenHarvestLockedPopup() {
    // While an event runs, the popup is given that event; otherwise the general one for a locked
    // prestige opens.
    if (const auto event = _game->CurrentEventRunner())
        OpenMenu(std::make_shared<EventRunnerMenu>(MenuId::EventHarvestLockedPopup, MenuType::Popup, event));
    else
        OpenMenu(Menu::PrestigeLockedPopup);
}

// Overlays

Kiln::SceneObject& UIManager::Overlay(const std::string& name) const {
    // The name must match a child of the overlays exactly. A wrong name throws instead of giving
    // null, so callers can use the result unchecked.
    if (auto* overlay = _overlays->FindChild(name)) return *overlay;
    throw Kiln::KeyError("There is no overlay " + name + ".");
}

// Publishes the exit even if the overlay is already hidden, so callers check that first, as
// MakeWayForFarmChoice does.
void UIManager::CloseOverlay(Kiln::SceneObject& overlay, const std::string& exitReason) const {
    MenuExits.Publish({overlay.Name(), exitReason});
    overlay.SetActive(false);
}

void UIManager::MakeWayForFarmChoice() {
    OpenMenu(Menu::None);
    // Overlays aren't menus, so opening Menu::None doesn't close them. Both must exist, or Overlay
    // throws.
    for (const auto* name : {"notEnoughGemsPopUp", "DailyCropBuyMenu"})
        if (auto& overlay = Overlay(name); overlay.IsSetActive()) CloseOverlay(overlay, "FarmChoice");
}

// The popup stays until the returned subscription ends, so the caller has to keep it for as long
// as the loading lasts.
Kiln::Subscription UIManager::OpenBlockingLoadingPopUp() const {
    const Kiln::Ref<Kiln::SceneObject> popup = Overlay("LoadingPopUp");
    popup->SetActive(true);
    return Kiln::Subscription([popup] {
        // The popup may be gone by the time the subscription ends, so the reference is tested
        // first.
        if (popup) popup->SetActive(false);
    });
}

} // namespace Quorvel::Tillwick
