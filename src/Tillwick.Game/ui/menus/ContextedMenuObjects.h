#pragma once

#include "Kiln/container/Container.h"
#include "Kiln/objects/SceneObject.h"
#include "Tillwick.Core/scene/ObjectTemplate.h"
#include "Tillwick.Game/ui/UIState.h"

namespace Quorvel::Tillwick {

// Makes a screen for each menu that opens with a context, and gives it that context. Which menus it serves
// says the RxActiveWhenMenuActive on the same object; a binder such as RxInstantiate takes the screens.
class ContextedMenuObjects : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void Init(UIState& uiState, Kiln::Container& container);
    static constexpr auto Injection = &ContextedMenuObjects::Init;
    void OnCreated() override;

    ObjectTemplate PopupPrefab;
    Kiln::Stream<Kiln::Ref<Kiln::SceneObject>> Popups;

private:
    UIState* _uiState = nullptr;
    Kiln::Container* instantiator = nullptr;
};

} // namespace Quorvel::Tillwick
