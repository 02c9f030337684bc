#pragma once

#include "Kiln/streams/Property.h"
#include "Tillwick.Game/ui/menus/Menu.h"

namespace Kiln {
class ClassInfo;
}

namespace Quorvel::Tillwick {

// Which menu is open: at most one, and one before it is remembered. Setting MenuOpen opens a menu, and
// Menu::None closes it.
class UIState {
public:
    static void Describe(Kiln::ClassInfo& info);
    UIState();

    const Kiln::Property<Menu::Handle> MenuOpen{Menu::None};
    const Kiln::Stream<MenuId> MenuIdOpen;
    const Kiln::Stream<MenuType> MenuTypeOpen;
    const Kiln::Property<int> OpenPages{0}; // two while one takes the place of the other
    // The menu to return to.
    const Kiln::ReadOnlyProperty<Menu::Handle> PreviousMenuOpen;

    // Nobody returns to an ad.
    static Menu::Handle RestorableMenu(const Menu::Handle& menu);

    // Each time that this menu has given way to another, or to the farm.
    Kiln::Stream<bool> Left(MenuId menu) const;

    // A menu once it has been open for that long, and the same as whether nothing has.
    Kiln::Stream<Menu::Handle> MenuBeenIdleFor(double seconds,
                                               Kiln::IScheduler& scheduler = Kiln::MainThread()) const;
    Kiln::Stream<bool> MenuBeenClosedFor(double seconds,
                                         Kiln::IScheduler& scheduler = Kiln::MainThread()) const;
    // Once, when nothing has been open for that long.
    Kiln::Stream<bool> MenuBeenClosedForTrigger(double seconds) const;
};

} // namespace Quorvel::Tillwick
