/*
 * Connects buttons to the open menu in the UI state: each operation sets a new value there, and
 * whatever watches that value reacts.
 */
#include "Tillwick.Game/ui/menus/MenuButtons.h"

#include "Kiln/objects/Class.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<MenuOpenerButton> listedOpener;
static const Kiln::Listed<MenuCloserButton> listedCloser;

void MenuOpenerButton::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<MenuOpenerButton>(info)
        .Field("menu", &MenuOpenerButton::menu)
        .Operation("Open", &MenuOpenerButton::Open)
        .Operation("CloseMenus", &MenuOpenerButton::CloseMenus);
}

// The id must be in Menu::Menus, otherwise AsMenu raises an error and the open menu stays as it
// is.
void MenuOpenerButton::Open() { uiState->MenuOpen.Set(MenuExt::AsMenu(menu)); }

void MenuOpenerButton::CloseMenus() { uiState->MenuOpen.Set(Menu::None); }

void MenuCloserButton::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<MenuCloserButton>(info)
        .Operation("CloseMenus", &MenuCloserButton::CloseMenus)
        .Operation("ReturnToPreviousMenu", &MenuCloserButton::ReturnToPreviousMenu);
}

void MenuCloserButton::CloseMenus() {
    // Unlike the opener's CloseMenus, this sets the value a frame later.
    Add(Kiln::NextFrame().Subscribe([this](std::int64_t) { uiState->MenuOpen.Set(Menu::None); }));
}

// Takes the previous menu as it is at the time of the call, without waiting a frame.
void MenuCloserButton::ReturnToPreviousMenu() { uiState->MenuOpen.Set(uiState->PreviousMenuOpen.Value()); }

} // namespace Quorvel::Tillwick
