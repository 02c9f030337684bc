#pragma once

#include "Kiln/objects/SceneObject.h"
#include "Tillwick.Game/ui/UIState.h"

#include <vector>

namespace Quorvel::Tillwick {

// The same as MenuIdObservable for whole kinds of menus, such as all pages but one.
class MenuTypeObservable : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);

    Kiln::Stream<bool> MenuActiveObservable();

    std::vector<MenuType> Menus;
    std::vector<MenuId> MenuIdExceptions;
    bool ActiveWhenOpen = true; // false: whether none of them is

private:
    Kiln::Need<const UIState> uiState{*this};
};

} // namespace Quorvel::Tillwick
