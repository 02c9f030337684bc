#pragma once

#include "Kiln/objects/SceneObject.h"
#include "Tillwick.Game/ui/UIState.h"

#include <vector>

namespace Quorvel::Tillwick {

// Base of the components that say whether one of their menus is open.
class MenuObservable : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);

    Kiln::Stream<bool> MenuActiveObservable();

    bool ActiveWhenOpen = true; // if false, says whether none is open

protected:
    virtual bool Has(const Menu& menu) const = 0;

    Kiln::Need<UIState> uiState{*this};
};

class MenuIdObservable : public MenuObservable {
public:
    static void Describe(Kiln::ClassInfo& info);

    std::vector<MenuId> Menus;

protected:
    bool Has(const Menu& menu) const override;
};

// For whole types of menus, such as all pages but one.
class MenuTypeObservable : public MenuObservable {
public:
    static void Describe(Kiln::ClassInfo& info);

    std::vector<MenuType> Menus;
    std::vector<MenuId> MenuIdExceptions;

protected:
    bool Has(const Menu& menu) const override;
};

} // namespace Quorvel::Tillwick
