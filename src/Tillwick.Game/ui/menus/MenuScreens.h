#pragma once

#include "Kiln/objects/SceneObject.h"
#include "Tillwick.Game/ui/UIState.h"

#include <set>

namespace Quorvel::Tillwick {

struct CampaignTypeRegistration;

// Shows the menu that UIState says is open. Its template is in Menus/ under its name, and is copied when the
// menu first opens, or at each opening for a menu with a context. Popups of campaigns' offers come from the
// campaigns. All popups are placed below this object.
class MenuScreens : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void Init(const std::vector<CampaignTypeRegistration*>& campaignTypes) { _campaignTypes = campaignTypes; }
    static constexpr auto Injection = &MenuScreens::Init;
    void OnStart() override;

private:
    template <class Opener> Opener& MakeOpener(MenuId id);
    // Closes a menu without a screen, which would only keep the player from the farm.
    void CloseWithoutScreen(const Menu& menu);

    Kiln::Need<UIState> _uiState{*this};
    std::vector<CampaignTypeRegistration*> _campaignTypes; // types whose campaigns bring popups
    Kiln::Ref<Kiln::SceneObject> _pages;                   // parent of the pages below the HUD's counters
    std::set<MenuId> _withScreen;
};

} // namespace Quorvel::Tillwick
