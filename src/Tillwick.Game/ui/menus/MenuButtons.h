#pragma once

#include "Kiln/objects/SceneObject.h"
#include "Tillwick.Game/ui/UIState.h"

namespace Quorvel::Tillwick {

// Lets a button open a menu.
class MenuOpenerButton : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);

    void Open();
    void CloseMenus();

    MenuId menu = MenuId::None;

private:
    Kiln::Need<UIState> uiState{*this};
};

// Lets a button close the menu that it stands in, or return to the one before.
class MenuCloserButton : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);

    // A frame later, when everybody has heard of the tap.
    void CloseMenus();
    void ReturnToPreviousMenu();

private:
    Kiln::Need<UIState> uiState{*this};
};

} // namespace Quorvel::Tillwick
