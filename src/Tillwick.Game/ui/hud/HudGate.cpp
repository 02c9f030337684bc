#include "Tillwick.Game/ui/hud/HudGate.h"

#include "Tillwick.Core/Streams.h"

namespace Quorvel::Tillwick {

static bool HidesHud(const Menu::Handle& menu) { return menu->MenuId == MenuId::ChainOfferPopup; }

Kiln::Stream<bool> HudHidingMenu(const Kiln::Stream<Menu::Handle>& menuOpen) {
    return menuOpen.Map(HidesHud).Distinct();
}

Kiln::Stream<bool> HudGate(const Kiln::Stream<bool>& shown, const Kiln::Stream<bool>& hiddenByMenu) {
    return RXExt::And(shown, RXExt::Not(hiddenByMenu));
}

// Two of the farm's popups are only short questions, and leave the buttons visible.
bool HidesButtons(const Menu& menu) {
    return menu.MenuType == MenuType::FarmPopup && menu.MenuId != MenuId::androidQuitPopup &&
           menu.MenuId != MenuId::ChooseCropMenu;
}

} // namespace Quorvel::Tillwick
