#include "Tillwick.Game/ui/hud/HudGate.h"

#include "Kiln/streams/CombineLatest.h"

#include <set>

namespace Quorvel::Tillwick {

static const std::set HudHidingMenus{MenuId::ChainOfferPopup};

bool HidesHud(const Menu::Handle& menu) { return menu && HudHidingMenus.contains(menu->MenuId); }

Kiln::Stream<bool> HudHidingMenu(const Kiln::Stream<Menu::Handle>& menuOpen) {
    return menuOpen.Map(HidesHud).Distinct();
}

static bool HudVisible(bool shown, bool hiddenByMenu) { return shown && !hiddenByMenu; }

Kiln::Stream<bool> HudGate(const Kiln::Stream<bool>& shown, const Kiln::Stream<bool>& hiddenByMenu) {
    return Kiln::CombineLatest(shown, hiddenByMenu, HudVisible);
}

// Two of them are only a short question.
bool HidesButtons(const Menu& menu) {
    return menu.MenuType == MenuType::FarmPopup && menu.MenuId != MenuId::androidQuitPopup &&
           menu.MenuId != MenuId::ChooseCropMenu;
}

} // namespace Quorvel::Tillwick
