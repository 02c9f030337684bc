#include "Tillwick.Game/ui/hud/HudGate.h"

#include "Kiln/streams/CombineLatest.h"

namespace Quorvel::Tillwick::HudGate {

static bool HidesHud(const Menu::Handle& menu) { return menu->MenuId == MenuId::ChainOfferPopup; }

Kiln::Stream<bool> HudHidingMenu(const Kiln::Stream<Menu::Handle>& menuOpen) {
    return menuOpen.Map(HidesHud).Distinct();
}

// Two of them are only a short question.
bool HidesButtons(const Menu& menu) {
    return menu.MenuType == MenuType::FarmPopup && menu.MenuId != MenuId::androidQuitPopup &&
           menu.MenuId != MenuId::ChooseCropMenu;
}

Kiln::Stream<bool> Through(const Kiln::Stream<bool>& shown, const Kiln::Stream<bool>& hiddenByMenu) {
    return Kiln::CombineLatest(shown, hiddenByMenu,
                               [](bool isShown, bool isHidden) { return isShown && !isHidden; });
}

} // namespace Quorvel::Tillwick::HudGate
