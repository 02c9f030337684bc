#pragma once

#include "Kiln/streams/Property.h"
#include "Tillwick.Game/ui/menus/Menu.h"

namespace Kiln {
class ClassInfo;
}

namespace Quorvel::Tillwick {

// Which menu is open, at most one, and which was open before it. Setting MenuOpen opens a menu, and
// Menu::None closes it.
class UIState {
public:
    static void Describe(Kiln::ClassInfo& info);
    UIState();

    Kiln::Property<Menu::Handle> MenuOpen{Menu::None};
    const Kiln::Stream<MenuId> MenuIdOpen;
    const Kiln::Stream<MenuType> MenuTypeOpen;
    Kiln::Property<int> OpenPages{0}; // two while one page replaces another
    // The menu to return to.
    const Kiln::ReadOnlyProperty<Menu::Handle> PreviousMenuOpen;

    // Replaces an ad by None, because nobody returns to it.
    static Menu::Handle RestorableMenu(const Menu::Handle& menu);

    // Sends each time this menu closes or another one replaces it.
    Kiln::Stream<bool> Left(MenuId menu) const;

    // Send when the open menu has stayed the same for this long: the first sends the menu, the second whether
    // none is open.
    Kiln::Stream<Menu::Handle> MenuBeenIdleFor(double seconds,
                                               Kiln::IScheduler& scheduler = Kiln::MainThread()) const;
    Kiln::Stream<bool> MenuBeenClosedFor(double seconds,
                                         Kiln::IScheduler& scheduler = Kiln::MainThread()) const;
    // Sends once, when no menu has been open for this long.
    Kiln::Stream<bool> MenuBeenClosedForTrigger(double seconds) const;
};

} // namespace Quorvel::Tillwick
