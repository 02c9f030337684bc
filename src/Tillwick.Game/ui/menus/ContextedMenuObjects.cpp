/*
 * Builds a stream that makes a screen from PopupPrefab when the menu signal on the same object
 * turns true and the open menu carries a context. Init must have run before the stream emits,
 * because its steps use the UI state and the container.
 */
#include "Tillwick.Game/ui/menus/ContextedMenuObjects.h"

#include "Kiln/objects/Class.h"
#include "Tillwick.Core/scene/DiContainerExt.h"
#include "Tillwick.Game/ui/menus/MenuObservable.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<ContextedMenuObjects> listed;

void ContextedMenuObjects::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<ContextedMenuObjects>(info)
        .Field("PopupPrefab", &ContextedMenuObjects::PopupPrefab)
        .Member("Popups", &ContextedMenuObjects::Popups);
}

void ContextedMenuObjects::Init(UIState& uiState, Kiln::Container& container) {
    _uiState = &uiState;
    instantiator = &container;
}

void ContextedMenuObjects::OnCreated() {
    const Kiln::Ref<RxActiveWhenMenuActive> menus(Get<RxActiveWhenMenuActive>());
    // The menu is read only when the signal turns true. A menu without a context gives null and is
    // dropped.
    Popups = menus->MenuActiveObservable()
                 .Filter([](bool isActive) { return isActive; })
                 .Map([this](bool) { return ContextedMenu::Of(_uiState->MenuOpen.Value()); })
                 .Filter([](const auto& menu) { return menu != nullptr; })
                 .Map([this](const auto& menu) -> Kiln::Ref<Kiln::SceneObject> {
                     // The lambda holds menu by reference, so it must run before this call
                     // returns.
                     return DiContainerExt::InstantiateWithSubContext(
                         *instantiator, PopupPrefab,
                         [&menu](Kiln::Container& container) { menu->BindContext(container); });
                 });
}

} // namespace Quorvel::Tillwick
