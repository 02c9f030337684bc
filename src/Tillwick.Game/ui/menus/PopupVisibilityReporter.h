#pragma once

#include "Kiln/objects/SceneObject.h"
#include "Tillwick.Game/ui/menus/PopupVisibilityRegistry.h"

namespace Quorvel::Tillwick {

// Reports a popup that isn't a menu of UIState for as long as it is visible.
class PopupVisibilityReporter : public Kiln::Component {
public:
    void Construct(PopupVisibilityRegistry& visibilityRegistry);
    static constexpr auto Injection = &PopupVisibilityReporter::Construct;
    void OnEnabled() override;
    void OnDisabled() override;

private:
    PopupVisibilityRegistry* registry = nullptr;
    bool hasWarnedMissingRegistry = false;
};

} // namespace Quorvel::Tillwick
