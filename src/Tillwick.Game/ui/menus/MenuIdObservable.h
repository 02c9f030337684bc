#pragma once

#include "Kiln/objects/SceneObject.h"
#include "Tillwick.Game/ui/UIState.h"

#include <vector>

namespace Quorvel::Tillwick {

// A model that tells whether one of its menus is open.
class MenuIdObservable : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);

    Kiln::Stream<bool> MenuActiveObservable();

    std::vector<MenuId> Menus;
    bool ActiveWhenOpen = true; // false: whether none of them is

protected:
    Kiln::Need<UIState> uiState{*this};
};

} // namespace Quorvel::Tillwick
