/*
 * Tells from the open menu whether an object should be active. The shared stream asks Serves,
 * which the id and type variants answer from their own lists, and the two Rx classes connect that
 * stream to their object when they start.
 */
#include "Tillwick.Game/ui/menus/MenuObservable.h"

#include "Kiln/objects/Class.h"
#include "Tillwick.Core/scene/SceneBinding.h"

#include <algorithm>

namespace Quorvel::Tillwick {

static const Kiln::Listed<MenuIdObservable> listedIds;
static const Kiln::Listed<MenuTypeObservable> listedTypes;
static const Kiln::Listed<RxActiveWhenMenuActive> listedActive;
static const Kiln::Listed<RxActiveWhenMenuTypeActive> listedTypeActive;

template <class T> static bool Contains(const std::vector<T>& list, const T& value) {
    return std::ranges::find(list, value) != list.end();
}

void MenuObservable::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<MenuObservable>(info)
        .Field("ActiveWhenOpen", &MenuObservable::ActiveWhenOpen)
        .Member("MenuActiveObservable", &MenuObservable::MenuActiveObservable);
}

Kiln::Stream<bool> MenuObservable::MenuActiveObservable() {
    // With ActiveWhenOpen false, a menu that isn't served gives true. Distinct keeps a switch
    // between two served menus from emitting again, and the stream ends with the object.
    return uiState->MenuOpen.Map([this](const Menu::Handle& menu) { return Serves(*menu) == ActiveWhenOpen; })
        .TakeUntil(Object().WhenDestroyed())
        .Distinct();
}

void MenuIdObservable::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<MenuIdObservable>(info).Base<MenuObservable>().Field("Menus", &MenuIdObservable::Menus);
}

// An empty list serves no menu.
bool MenuIdObservable::Serves(const Menu& menu) const { return Contains(Menus, menu.MenuId); }

void MenuTypeObservable::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<MenuTypeObservable>(info)
        .Base<MenuObservable>()
        .Field("Menus", &MenuTypeObservable::Menus)
        .Field("MenuIdExceptions", &MenuTypeObservable::MenuIdExceptions);
}

bool MenuTypeObservable::Serves(const Menu& menu) const {
    // An exception outweighs the type: with Popup in Menus and Survey in MenuIdExceptions,
    // SyncPopup is served but Survey isn't.
    return Contains(Menus, menu.MenuType) && !Contains(MenuIdExceptions, menu.MenuId);
}

void RxActiveWhenMenuActive::OnStart() { Add(RXExt::SubscribeToActive(MenuActiveObservable(), Object())); }

// Wired like the id variant; only the Serves behind the stream differs.
void RxActiveWhenMenuTypeActive::OnStart() {
    Add(RXExt::SubscribeToActive(MenuActiveObservable(), Object()));
}

} // namespace Quorvel::Tillwick
