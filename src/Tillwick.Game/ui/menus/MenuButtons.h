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

// Lets a button close its menu, or return to the previous one.
class MenuCloserButton : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);

    // Waits a frame, until all subscribers to the tap have run.
    void CloseMenus();
    void ReturnToPreviousMenu();

private:
    Kiln::Need<UIState> uiState{*this};
};

} // namespace Quorvel::Tillwick
