#pragma once

#include "Kiln/objects/SceneObject.h"
#include "Tillwick.Game/save/ISaveLoad.h"
#include "Tillwick.Game/ui/UIState.h"
#include "Tillwick.Game/ui/menus/MenuExit.h"
#include "UIReference/UIReferenceModel.h"

#include <string>

namespace Quorvel::Tillwick {

class Banners;
class GameService;
class PopupHost;
class RewardFlight;

// The farm's HUD: what it shows when, and how others open and close menus. Belongs to the scene object "HUD".
class UIManager : public Kiln::Component, public GlobalUiReferenceModel {
public:
    static void Describe(Kiln::ClassInfo& info);
    void Init();
    static constexpr auto Injection = &UIManager::Init;
    void OnStart() override;

    // State that others follow.
    Kiln::Property<bool> ToggleMenuOn{false}; // whether the player is planting
    Kiln::Derived<bool> CompetitiveMenuOpen;  // the daily goals, which have counters of their own
    Kiln::Derived<bool> DailyLoginMenuOpen;   // the login calendar, which also has its own counters
    Kiln::Derived<bool> FirstLevelButtonsVisible;
    Kiln::Derived<bool> UIToggled; // false while the sun or a harvest hides the HUD
    Kiln::Property<std::string> ObjectClicks;
    const Kiln::Subject<MenuExit> MenuExits;
    Kiln::Property<bool> SunEventToggled{false}; // the sun shines: players can only collect
    Kiln::Property<bool> SunHidesHud{false};     // until the sun's coins are claimed
    // Whether the player has opened the menus of sun and rain. The tutorial waits for that.
    Kiln::Property<bool> SunEventShown{false};
    Kiln::Property<bool> CloudEventShown{false};
    Kiln::Property<bool> TutorialDone{true}; // also true where there is no tutorial
    // Whether the tutorial's hand shows where to act. Keeps its value while a menu or popup hides the hand.
    Kiln::Property<bool> TutorialPoints{false};
    Kiln::Stream<bool> HudHiddenByMenu() const;
    // Pages also hide the buttons in the sky, which would stick out beside them in wide windows.
    Kiln::Stream<bool> SkyHiddenByMenu() const;
    Kiln::Stream<bool> IsFarmCovered() const; // by a page or popup; planting covers nothing
    Kiln::Stream<bool> FirstLevelButtonsShown() const;
    // For things in the sky: true while the stream is true and neither planting, the sun, a harvest nor a
    // menu hides them.
    Kiln::Stream<bool> butHideWhenUiToggled(const Kiln::Stream<bool>& shown) const;
    // Whether an offer may open by itself: only while it can be bought, and the player sees the farm.
    static Kiln::Stream<bool> AutomaticOfferOpenGate(const Kiln::Stream<bool>& connected,
                                                     const Kiln::Stream<bool>& storeDataFetched,
                                                     const Kiln::Stream<bool>& noMenuOpen);

    // Reports that the player tapped the thing with this name on the farm.
    void clickObject(const std::string& name) { ObjectClicks.SetAndNotify(name); }

    // Menus
    void OpenMenu(const Menu::Handle& menu) { _uiState->MenuOpen.Set(menu); }
    // Closes a popup of the farm and reports why, or ends planting. Other menus stay open.
    void closeMenus(const std::string& exitReason);
    // Explains what seeds are good for. Also ends planting.
    void OpenSeedHelpMenu();
    void CloseChooseCropMenu(const std::string& exitReason);
    // Asks whether to quit, if no menu is open.
    void OpenAndroidQuitMenu();
    void QuitApplicationFromAndroidQuitMenu();
    // For the first visit to an event's farm. The player's first events begin with an introduction, later
    // ones with their goals.
    void AutoOpenEventFarmFTUEPopup();
    // Says how many beds a harvest requires.
    void OpenHarvestLockedPopup();

    // Overlays lie over whatever is open. They are objects of the scene, and MenuExits reports them by the
    // object's name.
    Kiln::SceneObject& Overlay(const std::string& name) const;
    void CloseOverlay(Kiln::SceneObject& overlay, const std::string& exitReason) const;
    // Before the player is asked which of two farms to keep: closes the menu, and overlays that sell
    // something. Others, such as the result of a harvest, stay.
    void MakeWayForFarmChoice();
    // Popups that say why no ad can be watched.
    void ShowAdNotAvailable() { Overlay("adNotAvailable").SetActive(true); }
    void CloseAdNotAvailable() { Overlay("adNotAvailable").SetActive(false); }
    void ShowAdNoInternetPopUp() { Overlay("adNoInternet").SetActive(true); }
    void CloseAdNoInternetPopUp() { Overlay("adNoInternet").SetActive(false); }
    // Blocks the game with a popup until the subscription ends.
    Kiln::Subscription OpenBlockingLoadingPopUp() const;

    Kiln::Ref<Banners> Notifications;
    Kiln::Ref<RewardFlight> Rewards;
    void ToggleButtons(bool on) { _buttonsOn.Set(on); }

private:
    Kiln::Stream<bool> IsOpen(MenuId id) const;
    void TellOfLevels();
    void WaitForScene();

    Kiln::Need<GameService> _game{*this};
    Kiln::Need<UIState> _uiState{*this};
    Kiln::Need<PopupHost> _popups{*this};
    Kiln::Need<ISaveLoad> _saveLoad{*this};
    Kiln::Property<bool> _buttonsOn{true};
    Kiln::Derived<bool> _hasButtons; // false while a menu, the sun or a harvest hides the buttons
    Kiln::Subscription _levelUp;

    // Parts of the scene.
    Kiln::Ref<Kiln::SceneObject> _overlays;
    Kiln::Ref<Kiln::SceneObject> _firstLevelButtons;
    Kiln::Ref<Kiln::SceneObject> _toggleButtons;
};

} // namespace Quorvel::Tillwick
