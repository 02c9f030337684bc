#include "Tillwick.Game/ui/menus/MenuTypeObservable.h"

#include "Kiln/objects/Class.h"

#include <algorithm>

namespace Quorvel::Tillwick {

static const Kiln::Listed<MenuTypeObservable> listed;

void MenuTypeObservable::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<MenuTypeObservable>(info)
        .Field("Menus", &MenuTypeObservable::Menus)
        .Field("MenuIdExceptions", &MenuTypeObservable::MenuIdExceptions)
        .Field("ActiveWhenOpen", &MenuTypeObservable::ActiveWhenOpen)
        .Member("MenuActiveObservable", &MenuTypeObservable::MenuActiveObservable);
}

Kiln::Stream<bool> MenuTypeObservable::MenuActiveObservable() {
    return uiState->MenuOpen
        .Map([this](const Menu::Handle& menu) {
            const bool isOne = std::ranges::count(Menus, menu->MenuType) > 0 &&
                               std::ranges::count(MenuIdExceptions, menu->MenuId) == 0;
            return isOne == ActiveWhenOpen;
        })
        .TakeUntil(Object().WhenDestroyed())
        .Distinct();
}

} // namespace Quorvel::Tillwick
