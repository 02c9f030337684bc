#pragma once

#include "Tillwick.DebugMenu/pages/BaseDebugMenuPage.h"
#include "Tillwick.Game/ui/UIState.h"

#include <string>

namespace Quorvel::Tillwick {

class EventRunner;

// Opens the game's screens and popups for a look, if there is something to show.
class UiDebugMenuPage : public BaseDebugMenuPage {
public:
    static void Describe(Kiln::ClassInfo& info);
    void OnCreated() override;

private:
    void AddOffers();
    void AddNotices();
    void AddPopups();
    void AddScreens();
    void AddEvents();
    void AddCampaigns();
    void AddMenu(const std::string& label, const Menu::Handle& menu);
    void AddOverlay(const std::string& label, const std::string& overlay);
    // Adds a button for a popup that comes with campaigns of this type.
    void AddContentPopup(const std::string& label, const Menu::Handle& menu, const std::string& frameworkId);

    // These functions return why there is nothing to see.
    std::string Open(const Menu::Handle& menu);
    std::string OpenEventMenu(MenuId id);
    std::string DebugShowEventHarvestLocked();
    std::string DebugShowCareerReward();
    std::string DebugOpenDailyCropBuyMenu();
    std::string OpenCropChoice();
    std::string ShowOfferVisual();
    std::string OpenContentPopup(const Menu::Handle& menu, const std::string& frameworkId);
    std::string DebugShowChainOffer();
    std::shared_ptr<EventRunner> AnyEventRunner() const; // null when there is no event

    Kiln::Need<UIState> _uiState{*this};
    Kiln::Ref<CommandGrid> _grid;
};

} // namespace Quorvel::Tillwick
