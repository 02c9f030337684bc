#include "Tillwick.Game/ui/UIManager.h"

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
#include "Tillwick.Game/farm/plots/UpgradeManager.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/ui/Banners.h"
#include "Tillwick.Game/ui/HudGate.h"
#include "Tillwick.Game/ui/TransitionAnimator.h"

#include <algorithm>

namespace Quorvel::Tillwick {

static const Kiln::Listed<UIManager> listed;

void UIManager::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<UIManager>(info)
        .Field("menus", &UIManager::_menus)
        .Field("overlays", &UIManager::_overlays)
        .Field("Notifications", &UIManager::Notifications)
        .Field("BackButton", &UIManager::_backButton)
        .Field("firstLevelButtons", &UIManager::_firstLevelButtons)
        .Field("toggleButtons", &UIManager::_toggleButtons)
        .Field("PlantToggle", &UIManager::_plantToggle)
        .Field("UpgradeMenu", &UIManager::_upgradeMenu)
        .Field("UpgradePanelTransform", &UIManager::_upgradePanelTransform)
        .Field("UpgradePanelItem", &UIManager::_upgradePanelItem)
        .Member("MenuOpen", &UIManager::MenuOpen)
        .Member("ToggleMenuOn", &UIManager::ToggleMenuOn)
        .Member("TutorialDone", &UIManager::TutorialDone)
        .Member("UIToggled", &UIManager::UIToggled)
        .Member("SunEventToggled", &UIManager::SunEventToggled)
        .Member("SkyHiddenByMenu", &UIManager::SkyHiddenByMenu)
        .Operation("clickObject", &UIManager::clickObject)
        .Operation("closeMenus", &UIManager::closeMenus)
        .Operation("CloseChooseCropMenu", &UIManager::CloseChooseCropMenu)
        .Operation("OpenCompetitiveMenu", &UIManager::OpenCompetitiveMenu)
        .Operation("OpenDailyLoginBonusMenu", &UIManager::OpenDailyLoginBonusMenu)
        .Operation("OpenHarvestLockedPopup", &UIManager::OpenHarvestLockedPopup)
        .Operation("OpenSeedHelpMenu", &UIManager::OpenSeedHelpMenu)
        .Operation("CloseAndroidQuitMenu", &UIManager::CloseAndroidQuitMenu)
        .Operation("QuitApplicationFromAndroidQuitMenu", &UIManager::QuitApplicationFromAndroidQuitMenu)
        .Operation("CloseAdNotAvailable", &UIManager::CloseAdNotAvailable)
        .Operation("CloseAdNoInternetPopUp", &UIManager::CloseAdNoInternetPopUp)
        .Operation("ToggleUpgradeMenu", &UIManager::ToggleUpgradeMenu);
}

void UIManager::Init(GameService& game, UIState& uiState, const GameInstantiator& instantiator,
                     ISaveLoad& saveLoad) {
    _game = &game;
    _uiState = &uiState;
    _instantiator = &instantiator;
    _saveLoad = &saveLoad;
}

void UIManager::OnStart() {
    for (const auto& plot : _game->Plots)
        MakeUpgradePanelObject(plot->Data->Name, *plot);
    BindMenus();
    BindHud();
    _game->arguments.MainLoaded();
    WaitForScene();
}

void UIManager::BindMenus() {
    Add(MenuOpen.Skip(1).Subscribe([this](bool open) {
        const auto& shown = _uiState->MenuOpen;
        if (open)
            shown.Set(Menu::LegacyHUDManagerPopup);
        else if (shown.Value() == Menu::LegacyHUDManagerPopup) // another one may have come meanwhile
            shown.Set(Menu::None);
    }));
    Add(_game->Plots.SelectCropForPlot.Filter([](const Kiln::Ref<PlotManager>& plot) { return bool(plot); })
            .Subscribe([this](const auto&) { OpenChooseCropMenu(); }));
    OpenLevelUps();
}

// Once for each level, and not where the player claims them anyway. A level that was ready before the game
// started waits for a free screen.
void UIManager::OpenLevelUps() {
    const auto open = [this](auto) {
        if (_uiState->MenuOpen.Value() != Menu::FarmerCareerScreen)
            _uiState->MenuOpen.Set(Menu::FarmerCareerLevelUp);
    };
    const auto& canUpgrade = _game->PlayerXp.CanUpgrade;
    Add(canUpgrade.Skip(1).Filter([](bool isReady) { return isReady; }).DelayFrames(1).Subscribe(open));
    if (canUpgrade.Value()) Add(_uiState->MenuBeenClosedForTrigger(0.1).Subscribe(open));
}

void UIManager::BindHud() {
    Add(RXExt::SubscribeToActive(HudGate::Through(FirstLevelButtonsVisible, HudHiddenByMenu()),
                                 *_firstLevelButtons));
    Add(RXExt::SubscribeToActive(_game->Player.Features->Planting, _plantToggle->Object()));
    Add(RXExt::SubscribeToActive(HudGate::Through(_toggleButtonsVisible, HudHiddenByMenu()),
                                 *_toggleButtons));
}

// The farm has started when the clouds are gone, or after a while if they never go.
void UIManager::WaitForScene() {
    const auto& clouds = _game->arguments.Transition;
    const auto gone = clouds ? clouds->OnceFinished().Map([](auto) { return true; }) : Kiln::Stream<bool>();
    const auto longest = Kiln::Timer(5).Map([](std::int64_t) { return true; });
    Add(Kiln::Merge(gone, longest).First().Subscribe([this](bool) { _game->IsSceneStarted.Set(true); }));
}

Kiln::Stream<bool> UIManager::HudHiddenByMenu() const { return HudGate::HudHidingMenu(_uiState->MenuOpen); }

Kiln::Stream<bool> UIManager::SkyHiddenByMenu() const {
    return RXExt::Or(HudHiddenByMenu(), _uiState->OpenPages.Map([](int pages) { return pages > 0; }))
        .Distinct();
}

// Menus

void UIManager::OpenMenu(Kiln::SceneObject& menu, bool canBeLeft) {
    ToggleButtons(false);
    _backButton->SetActive(canBeLeft);
    menu.SetActive(true);
    MenuOpen.Set(true);
}

void UIManager::closeMenus(const std::string& exitReason) {
    const auto menus = _menus->Children();
    for (const auto& menu : menus) {
        if (menu->IsActive()) MenuExits.Publish({menu->Name(), exitReason});
        menu->SetActive(false);
    }
    CloseToggleMenus();
    ToggleUI(!IsFarmTaken());
    CompetitiveMenuOpen.Set(false);
    DailyLoginMenuOpen.Set(false);
    _backButton->SetActive(false);
    MenuOpen.Set(false);
}

Kiln::SceneObject& UIManager::OlderMenu(const std::string& name) const {
    for (const auto& place : {_menus, _overlays})
        if (auto* menu = place->FindChild(name)) return *menu;
    throw Kiln::KeyError("There is no older menu " + name + ".");
}

void UIManager::CloseOlderMenu(Kiln::SceneObject& menu, const std::string& exitReason) const {
    MenuExits.Publish({menu.Name(), exitReason});
    menu.SetActive(false);
}

void UIManager::OpenChooseCropMenu() {
    OlderMenu("ChooseCropMenu").SetActive(true);
    MenuOpen.Set(true);
}

void UIManager::CloseChooseCropMenu(const std::string&) {
    OlderMenu("ChooseCropMenu").SetActive(false);
    MenuOpen.Set(false);
}

void UIManager::OpenCompetitiveMenu() {
    CompetitiveMenuOpen.Set(true);
    OpenMenu(OlderMenu("playerGoals"));
}

void UIManager::OpenDailyLoginBonusMenu() {
    DailyLoginMenuOpen.Set(true);
    OpenMenu(OlderMenu("dailyLoginMenu"));
}

void UIManager::OpenSeedHelpMenu() {
    closeMenus("OpenedSeedHelpMenu");
    OpenMenu(OlderMenu("seedHelpMenu"));
}

void UIManager::OpenAndroidQuitMenu() {
    auto& menu = OlderMenu("androidQuitPopup");
    if (_uiState->MenuOpen.Value() == Menu::None) {
        menu.SetActive(true);
        MenuOpen.Set(true);
    } else if (menu.IsSetActive()) {
        CloseAndroidQuitMenu("backButton");
    }
}

void UIManager::CloseAndroidQuitMenu(const std::string& exitReason) {
    MenuOpen.Set(false);
    CloseOlderMenu(OlderMenu("androidQuitPopup"), exitReason);
}

// Quitting pauses the game first, which pays and saves what is open.
void UIManager::QuitApplicationFromAndroidQuitMenu() {
    _saveLoad->Save(_game->Player, Consts::SaveReasonAppQuit);
    Kiln::Engine::Current().Quit();
}

void UIManager::OpenGenerationsMenu() { OpenMenu(OlderMenu("generationsMenu")); }

void UIManager::OpenEventFarmUnlockedPopup() {
    IsEventFarmUnlockedPending = false;
    if (_game->IsMainLocation()) _uiState->MenuOpen.Set(Menu::EventFarmUnlockedPopup);
}

void UIManager::ShowAdNotAvailable() { OlderMenu("adNotAvailable").SetActive(true); }

void UIManager::CloseAdNotAvailable() { OlderMenu("adNotAvailable").SetActive(false); }

void UIManager::ShowAdNoInternetPopUp() { OlderMenu("adNoInternet").SetActive(true); }

void UIManager::CloseAdNoInternetPopUp() { OlderMenu("adNoInternet").SetActive(false); }

Kiln::Subscription UIManager::OpenBlockingLoadingPopUp() const {
    const Kiln::Ref<Kiln::SceneObject> popup = OlderMenu("LoadingPopUp");
    popup->SetActive(true);
    return Kiln::Subscription([popup] {
        if (popup) popup->SetActive(false);
    });
}

void UIManager::AutoOpenEventFarmFTUEPopup() {
    const auto& seen = _game->Player.EventFTUESeen;
    if (seen.Value() < 3) {
        seen.Set(seen.Value() + 1);
        _uiState->MenuOpen.Set(Menu::EventFarmFTUEPopup);
    } else {
        _uiState->MenuOpen.Set(std::make_shared<ClaimMenu>(MenuId::EventFarmStatusFullScreen,
                                                           MenuType::FullScreen, ShownEvent()));
    }
}

void UIManager::OpenHarvestLockedPopup() {
    if (const auto event = ShownEvent())
        _uiState->MenuOpen.Set(
            std::make_shared<EventRunnerMenu>(MenuId::EventHarvestLockedPopup, MenuType::Popup, event));
    else
        _uiState->MenuOpen.Set(Menu::PrestigeLockedPopup);
}

std::shared_ptr<EventRunner> UIManager::ShownEvent() const {
    return _game->IsMainLocation() ? nullptr : _instantiator->Container.Share<EventRunner>();
}

// Planting

void UIManager::ToggleUpgradeMenu() {
    const bool on = _plantToggle->IsOn();
    _upgradeMenu->SetActive(on);
    FirstLevelButtonsVisible.Set(!on);
    TogglePlots(on);
    ToggleMenuOn.Set(on);
    MenuOpen.Set(on); // last: whoever hears of it may end the planting
}

void UIManager::CloseToggleMenus() { _plantToggle->SetIsOn(false); }

// While the player plants, panels stand in the place of the plots.
void UIManager::TogglePlots(bool planting) {
    for (const auto& plot : _game->Plots)
        if (!plot->State->Locked.Value()) plot->Object().SetActive(!planting);
}

void UIManager::MakeUpgradePanelObject(const std::string& cropName, PlotManager& plot) {
    const int position = plot.Data->FarmPosition;
    auto& panel = _instantiator->Instantiate(_upgradePanelItem);
    panel.SetName("upgradeItem_" + cropName);
    panel.SetParent(_upgradePanelTransform.Get(), false);
    panel.transform.SetAnchoredPosition(plot.Object().transform.LocalPosition().XY());
    panel.GetInChildren<UpgradeManager>()->SetupPanel(plot);
    _upgradePanels.emplace(position, panel);
}

void UIManager::DestroyUpgradePanelObject(int farmPosition) {
    const auto panel = _upgradePanels.extract(farmPosition);
    if (panel) panel.mapped()->Destroy();
}

// What is shown

bool UIManager::IsOverlayOpen() const {
    return std::ranges::any_of(_overlays->Children(), [](const auto& popup) { return popup->IsSetActive(); });
}

// Menus may open and close meanwhile, such as one that thanks for an ad.
bool UIManager::IsFarmTaken() const {
    return _game->HarvestManager->HarvestEventOnGoing().Value() || _game->Player.SunTimer.Value() > 0;
}

void UIManager::ToggleUI(bool on) {
    ToggleButtons(on);
    UIToggled.Set(on);
}

void UIManager::ToggleButtons(bool on) {
    FirstLevelButtonsVisible.Set(on);
    _toggleButtonsVisible.Set(on);
}

} // namespace Quorvel::Tillwick
