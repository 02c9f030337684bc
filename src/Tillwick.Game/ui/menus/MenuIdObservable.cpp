/*
 * Turns the open menu into a stream of true and false by looking up its id in a list.
 */
#include "Tillwick.Game/ui/menus/MenuIdObservable.h"

#include "Kiln/objects/Class.h"

#include <algorithm>

namespace Quorvel::Tillwick {

static const Kiln::Listed<MenuIdObservable> listed;

void MenuIdObservable::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<MenuIdObservable>(info)
        .Field("Menus", &MenuIdObservable::Menus)
        .Field("ActiveWhenOpen", &MenuIdObservable::ActiveWhenOpen)
        .Member("MenuActiveObservable", &MenuIdObservable::MenuActiveObservable);
}

Kiln::Stream<bool> MenuIdObservable::MenuActiveObservable() {
    return uiState->MenuOpen
        .Map([this](const Menu::Handle& menu) {
            // Comparing with ActiveWhenOpen turns the answer round when that is false: an id that
            // isn't listed gives false == false, so true.
            return (std::ranges::find(Menus, menu->MenuId) != Menus.end()) == ActiveWhenOpen;
        })
        .TakeUntil(Object().WhenDestroyed())
        .Distinct();
}

} // namespace Quorvel::Tillwick
