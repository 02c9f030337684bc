#include "Tillwick.Game/ui/menus/MenuObservables.h"

#include "Kiln/objects/Class.h"

#include <algorithm>

namespace Quorvel::Tillwick {

static const Kiln::Listed<MenuIdObservable> listedById;
static const Kiln::Listed<MenuTypeObservable> listedByType;

void MenuObservable::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<MenuObservable>(info)
        .Field("ActiveWhenOpen", &MenuObservable::ActiveWhenOpen)
        .Member("MenuActiveObservable", &MenuObservable::MenuActiveObservable);
}

Kiln::Stream<bool> MenuObservable::MenuActiveObservable() {
    return uiState->MenuOpen.Map([this](const Menu::Handle& menu) { return Has(*menu) == ActiveWhenOpen; })
        .TakeUntil(Object().WhenDestroyed())
        .Distinct();
}

void MenuIdObservable::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<MenuIdObservable>(info).Base<MenuObservable>().Field("Menus", &MenuIdObservable::Menus);
}

bool MenuIdObservable::Has(const Menu& menu) const { return std::ranges::count(Menus, menu.MenuId) > 0; }

void MenuTypeObservable::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<MenuTypeObservable>(info)
        .Base<MenuObservable>()
        .Field("Menus", &MenuTypeObservable::Menus)
        .Field("MenuIdExceptions", &MenuTypeObservable::MenuIdExceptions);
}

bool MenuTypeObservable::Has(const Menu& menu) const {
    return std::ranges::count(Menus, menu.MenuType) > 0 &&
           std::ranges::count(MenuIdExceptions, menu.MenuId) == 0;
}

} // namespace Quorvel::Tillwick
