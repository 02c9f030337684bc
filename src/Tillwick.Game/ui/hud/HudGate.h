#pragma once

#include "Kiln/streams/Stream.h"
#include "Tillwick.Game/ui/menus/Menu.h"

// Some menus need the screen for themselves: while one of them is open, the HUD hides.
namespace Quorvel::Tillwick {

// True while such a menu is open.
Kiln::Stream<bool> HudHidingMenu(const Kiln::Stream<Menu::Handle>& menuOpen);
// True while the item of the HUD should show and no menu hides it.
Kiln::Stream<bool> HudGate(const Kiln::Stream<bool>& shown, const Kiln::Stream<bool>& hiddenByMenu);
// Whether the menu hides the buttons around the farm.
bool HidesButtons(const Menu& menu);

} // namespace Quorvel::Tillwick
