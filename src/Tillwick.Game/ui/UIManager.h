#pragma once

#include "Kiln/controls/Toggle.h"
#include "Kiln/objects/SceneObject.h"
#include "Tillwick.Core/scene/GameInstantiator.h"
#include "Tillwick.Core/scene/ObjectTemplate.h"
#include "Tillwick.Game/save/ISaveLoad.h"
#include "Tillwick.Game/ui/UIState.h"
#include "Tillwick.Game/ui/menus/MenuExit.h"
#include "UIReference/UIReferenceModel.h"

#include <map>
#include <string>

namespace Quorvel::Tillwick {

class Banners;
class EventRunner;
class GameService;
class PlotManager;

// The HUD of the farm: what is shown when, the menus that are objects of its scene, and the panels over the
// plots while the player plants. It stands on the scene object "HUD".
class UIManager : public Kiln::Component, public GlobalUiReferenceModel {
public:
    static void Describe(Kiln::ClassInfo& info);
    void Init(GameService& game, UIState& uiState, const GameInstantiator& instantiator, ISaveLoad& saveLoad);
    static constexpr auto Injection = &UIManager::Init;
    void OnStart() override;

    // What others follow.
    const Kiln::Property<bool> MenuOpen{false};            // one of the menus below
    const Kiln::Property<bool> ToggleMenuOn{false};        // the player plants
    const Kiln::Property<bool> CompetitiveMenuOpen{false}; // has counters of its own
    const Kiln::Property<bool> DailyLoginMenuOpen{false};  // too
    const Kiln::Property<bool> FirstLevelButtonsVisible{true};
    const Kiln::Property<bool> UIToggled{true};
    const Kiln::Property<std::string> CollectSwipes; // the crop that was collected last; told every time
    const Kiln::Property<std::string> HarvestSwipes;
    const Kiln::Property<std::string> ObjectClicks;
    const Kiln::Subject<MenuExit> MenuExits;
    const Kiln::Property<bool> SunEventToggled{false}; // the sun shines: nothing but collecting
    // The tutorial waits until the player has seen these menus.
    const Kiln::Property<bool> SunEventShown{false};
    const Kiln::Property<bool> CloudEventShown{false};
    const Kiln::Property<bool> TutorialDone{true}; // without a tutorial there is nothing to wait for
    Kiln::Stream<bool> HudHiddenByMenu() const;
    // The buttons in the sky also hide from pages, beside which they would stick out in wide windows.
    Kiln::Stream<bool> SkyHiddenByMenu() const;

    // The player tapped something on the farm that has this name.
    void clickObject(const std::string& name) { ObjectClicks.SetAndNotify(name); }

    // Menus
    void OpenMenu(Kiln::SceneObject& menu, bool canBeLeft = true);
    void closeMenus(const std::string& exitReason);
    // An older menu by the name of its object, which is also that of its exit record.
    Kiln::SceneObject& OlderMenu(const std::string& name) const;
    // Closes one alone, with its exit record.
    void CloseOlderMenu(Kiln::SceneObject& menu, const std::string& exitReason) const;
    void OpenChooseCropMenu();
    void CloseChooseCropMenu(const std::string& exitReason);
    void OpenCompetitiveMenu();     // the daily goals
    void OpenDailyLoginBonusMenu(); // the calendar
    void OpenSeedHelpMenu();
    // The back key on the bare farm asks whether to quit; once more, and it doesn't.
    void OpenAndroidQuitMenu();
    void CloseAndroidQuitMenu(const std::string& exitReason);
    void QuitApplicationFromAndroidQuitMenu();
    void OpenGenerationsMenu();
    // Tells that there are event farms, on the main farm only. It is pending until a menu makes room for it.
    void MarkEventFarmUnlockedPending() { IsEventFarmUnlockedPending = true; }
    void OpenEventFarmUnlockedPopup();
    bool IsEventFarmUnlockedPending = false;
    // Why no ad can be watched.
    void ShowAdNotAvailable();
    void CloseAdNotAvailable();
    void ShowAdNoInternetPopUp();
    void CloseAdNoInternetPopUp();
    // Nothing can be done until the subscription ends.
    Kiln::Subscription OpenBlockingLoadingPopUp() const;
    // The first visits to an event's farm begin with its introduction, later ones with its goals.
    void AutoOpenEventFarmFTUEPopup();
    // How many beds are missing for a harvest.
    void OpenHarvestLockedPopup();

    // Planting
    void ToggleUpgradeMenu(); // after its button was switched
    void CloseToggleMenus();
    void MakeUpgradePanelObject(const std::string& cropName, PlotManager& plot);
    void DestroyUpgradePanelObject(int farmPosition);
    Kiln::SceneObject& UpgradePanelAt(int farmPosition) const { return *_upgradePanels.at(farmPosition); }

    // What is shown
    Kiln::Ref<Banners> Notifications;
    bool IsOverlayOpen() const; // one of the older popups that may lie over any menu
    void ToggleUI(bool on);
    void ToggleButtons(bool on);

private:
    std::shared_ptr<EventRunner> ShownEvent() const; // none on the main farm
    void BindHud();
    void BindMenus();
    void OpenLevelUps();
    void WaitForScene();
    void TogglePlots(bool planting);
    bool IsFarmTaken() const; // by a harvest or the sun, which need it without buttons

    GameService* _game = nullptr;
    UIState* _uiState = nullptr;
    const GameInstantiator* _instantiator = nullptr;
    ISaveLoad* _saveLoad = nullptr;
    std::map<int, Kiln::Ref<Kiln::SceneObject>> _upgradePanels; // by farm position
    const Kiln::Property<bool> _toggleButtonsVisible{true};

    // Parts of the scene.
    Kiln::Ref<Kiln::SceneObject> _menus;    // the older menus; these close together
    Kiln::Ref<Kiln::SceneObject> _overlays; // those that may lie over any menu, and close alone
    Kiln::Ref<Kiln::SceneObject> _backButton;
    Kiln::Ref<Kiln::SceneObject> _firstLevelButtons;
    Kiln::Ref<Kiln::SceneObject> _toggleButtons;
    Kiln::Ref<Kiln::Toggle> _plantToggle;
    Kiln::Ref<Kiln::SceneObject> _upgradeMenu;
    Kiln::Ref<Kiln::SceneObject> _upgradePanelTransform;
    ObjectTemplate _upgradePanelItem;
};

} // namespace Quorvel::Tillwick
