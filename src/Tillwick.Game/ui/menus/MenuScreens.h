#pragma once

#include "Kiln/objects/SceneObject.h"
#include "Tillwick.Core/scene/ObjectTemplate.h"
#include "Tillwick.Game/ui/UIState.h"

#include <set>

namespace Quorvel::Tillwick {

// Shows the menu that UIState says is open: the template Menus/ and its name, made when it is first opened. A
// menu with a context is made anew each time and gets what it brings. Popups stand below this object.
class MenuScreens : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void Init(UIState& uiState) { _uiState = &uiState; }
    static constexpr auto Injection = &MenuScreens::Init;
    void OnStart() override;

private:
    void MakeOpener(MenuId id);
    // A menu that nobody sees would only keep the player from the farm.
    void CloseWithoutScreen(const Menu& menu);

    UIState* _uiState = nullptr;
    Kiln::Ref<Kiln::SceneObject> _pages; // where the screens with a MenuPage stand
    std::set<MenuId> _withScreen;
};

} // namespace Quorvel::Tillwick
