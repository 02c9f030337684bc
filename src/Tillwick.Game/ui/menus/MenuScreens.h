#pragma once

#include "Kiln/objects/SceneObject.h"
#include "Tillwick.Game/ui/UIState.h"

#include <set>

namespace Quorvel::Tillwick {

struct CampaignTypeRegistration;

// Shows the menu that UIState says is open: the template Menus/ and its name, made when it is first opened. A
// menu with a context is made anew each time and gets what it brings. Campaigns bring the popups of their
// offers themselves. Popups stand below this object.
class MenuScreens : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void Init(const std::vector<CampaignTypeRegistration*>& campaignTypes) { _campaignTypes = campaignTypes; }
    static constexpr auto Injection = &MenuScreens::Init;
    void OnStart() override;

private:
    template <class Opener> Opener& MakeOpener(MenuId id);
    // A menu that nobody sees would only keep the player from the farm.
    void CloseWithoutScreen(const Menu& menu);

    Kiln::Need<UIState> _uiState{*this};
    std::vector<CampaignTypeRegistration*> _campaignTypes; // whose popups come with them
    Kiln::Ref<Kiln::SceneObject> _pages;                   // where the screens with a MenuPage stand
    std::set<MenuId> _withScreen;
};

} // namespace Quorvel::Tillwick
