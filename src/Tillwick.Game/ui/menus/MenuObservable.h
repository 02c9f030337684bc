#pragma once

#include "Kiln/objects/SceneObject.h"
#include "Tillwick.Game/ui/UIState.h"

#include <vector>

namespace Quorvel::Tillwick {

// A model that tells whether one of its menus is open.
class MenuObservable : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void Init(UIState& state) { uiState = &state; }
    static constexpr auto Injection = &MenuObservable::Init;

    Kiln::Stream<bool> MenuActiveObservable();

    bool ActiveWhenOpen = true; // false: whether none of them is

protected:
    virtual bool Serves(const Menu& menu) const = 0;

    UIState* uiState = nullptr;
};

// Its menus are named one by one.
class MenuIdObservable : public MenuObservable {
public:
    static void Describe(Kiln::ClassInfo& info);

    std::vector<MenuId> Menus;

protected:
    bool Serves(const Menu& menu) const override;
};

// Its menus are all of some types, but for a few.
class MenuTypeObservable : public MenuObservable {
public:
    static void Describe(Kiln::ClassInfo& info);

    std::vector<MenuType> Menus;
    std::vector<MenuId> MenuIdExceptions;

protected:
    bool Serves(const Menu& menu) const override;
};

// These show their own object while one of their menus is open. It must be active once for that to begin.
class RxActiveWhenMenuActive : public MenuIdObservable {
public:
    void OnStart() override;
};
class RxActiveWhenMenuTypeActive : public MenuTypeObservable {
public:
    void OnStart() override;
};

} // namespace Quorvel::Tillwick
