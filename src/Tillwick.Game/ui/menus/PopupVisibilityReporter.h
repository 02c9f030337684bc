#pragma once

#include "Kiln/objects/SceneObject.h"
#include "Tillwick.Game/ui/menus/PopupVisibilityRegistry.h"

namespace Quorvel::Tillwick {

// Stands on a popup that is no menu of UIState, and reports it as long as it is shown.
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
