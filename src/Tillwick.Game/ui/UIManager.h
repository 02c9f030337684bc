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

// The HUD of the farm: what is shown when, and what others ask of it. It stands on the scene object "HUD".
class UIManager : public Kiln::Component, public GlobalUiReferenceModel {
public:
    static void Describe(Kiln::ClassInfo& info);
    void Init();
    static constexpr auto Injection = &UIManager::Init;
    void OnStart() override;

    // What others follow.
    const Kiln::Property<bool> ToggleMenuOn{false}; // the player plants
    Kiln::Derived<bool> CompetitiveMenuOpen;        // the daily goals, which have counters of their own
    Kiln::Derived<bool> DailyLoginMenuOpen;         // the calendar, too
    Kiln::Derived<bool> FirstLevelButtonsVisible;
    Kiln::Derived<bool> UIToggled; // no sun or harvest needs the farm without the HUD
    const Kiln::Property<std::string> ObjectClicks;
    const Kiln::Subject<MenuExit> MenuExits;
    const Kiln::Property<bool> SunEventToggled{false}; // the sun shines: nothing but collecting
    const Kiln::Property<bool> SunHidesHud{false};     // until its coins are claimed
    // The tutorial waits until the player has seen these menus.
    const Kiln::Property<bool> SunEventShown{false};
    const Kiln::Property<bool> CloudEventShown{false};
    const Kiln::Property<bool> TutorialDone{true};    // without a tutorial there is nothing to wait for
    const Kiln::Property<bool> TutorialPoints{false}; // its hand shows where to act
    Kiln::Stream<bool> HudHiddenByMenu() const;
    // The buttons in the sky also hide from pages, beside which they would stick out in wide windows.
    Kiln::Stream<bool> SkyHiddenByMenu() const;
    Kiln::Stream<bool> IsFarmCovered() const; // by a page or popup; planting covers nothing
    Kiln::Stream<bool> FirstLevelButtonsShown() const;
    // For what is seen in the sky: true as long as the stream is, and neither planting nor a menu hides it.
    Kiln::Stream<bool> butHideWhenUiToggled(const Kiln::Stream<bool>& shown) const;
    // Whether an offer may open by itself: only while it can be bought, and the player sees the farm.
    static Kiln::Stream<bool> AutomaticOfferOpenGate(const Kiln::Stream<bool>& connected,
                                                     const Kiln::Stream<bool>& storeDataFetched,
                                                     const Kiln::Stream<bool>& noMenuOpen);

    // The player tapped something on the farm that has this name.
    void clickObject(const std::string& name) { ObjectClicks.SetAndNotify(name); }

    // Menus
    void OpenMenu(const Menu::Handle& menu) { _uiState->MenuOpen.Set(menu); }
    // Closes a popup of the farm, and tells of it. It also ends the planting. Other menus stay.
    void closeMenus(const std::string& exitReason);
    // What seeds are good for. It also ends the planting.
    void OpenSeedHelpMenu();
    void CloseChooseCropMenu(const std::string& exitReason);
    // On the bare farm the back key asks whether to quit.
    void OpenAndroidQuitMenu();
    void QuitApplicationFromAndroidQuitMenu();
    // The first visits to an event's farm begin with its introduction, later ones with its goals.
    void AutoOpenEventFarmFTUEPopup();
    // How many beds are missing for a harvest.
    void OpenHarvestLockedPopup();

    // Overlays, which lie over whatever is open. They are objects of the scene, whose names are also those of
    // their exit records.
    Kiln::SceneObject& Overlay(const std::string& name) const;
    void CloseOverlay(Kiln::SceneObject& overlay, const std::string& exitReason) const;
    // The player is asked next which of two farms goes on: closes the menu, and what sells something over it.
    // Other overlays, such as the result of a harvest, stay.
    void MakeWayForFarmChoice();
    // Why no ad can be watched.
    void ShowAdNotAvailable() { Overlay("adNotAvailable").SetActive(true); }
    void CloseAdNotAvailable() { Overlay("adNotAvailable").SetActive(false); }
    void ShowAdNoInternetPopUp() { Overlay("adNoInternet").SetActive(true); }
    void CloseAdNoInternetPopUp() { Overlay("adNoInternet").SetActive(false); }
    // Nothing can be done until the subscription ends.
    Kiln::Subscription OpenBlockingLoadingPopUp() const;

    Kiln::Ref<Banners> Notifications;
    Kiln::Ref<RewardFlight> Rewards;
    void ToggleButtons(bool on) const { _buttonsOn.Set(on); }

private:
    Kiln::Stream<bool> IsOpen(MenuId id) const;
    void TellOfLevels();
    void WaitForScene();

    Kiln::Need<GameService> _game{*this};
    Kiln::Need<UIState> _uiState{*this};
    Kiln::Need<PopupHost> _popups{*this};
    Kiln::Need<ISaveLoad> _saveLoad{*this};
    const Kiln::Property<bool> _buttonsOn{true};
    Kiln::Derived<bool> _hasButtons; // that for planting stays while the player plants
    Kiln::Subscription _levelUp;

    // Parts of the scene.
    Kiln::Ref<Kiln::SceneObject> _overlays;
    Kiln::Ref<Kiln::SceneObject> _firstLevelButtons;
    Kiln::Ref<Kiln::SceneObject> _toggleButtons;
};

} // namespace Quorvel::Tillwick
