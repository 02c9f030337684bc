/*
 * Passes the component's enabling and disabling on to the registry. Construct can come after the
 * component was enabled, so it reports that state itself. Without a registry, enabling warns once
 * per component and disabling does nothing.
 */
#include "Tillwick.Game/ui/menus/PopupVisibilityReporter.h"

#include "Tillwick.Core/log/Debug.h"

#include <utility>

namespace Quorvel::Tillwick {

static const Kiln::Listed<PopupVisibilityReporter> listed;

void PopupVisibilityReporter::Construct(PopupVisibilityRegistry& visibilityRegistry) {
    registry = &visibilityRegistry;
    if (IsActive()) registry->SetVisible(*this, true);
}

void PopupVisibilityReporter::OnEnabled() {
    if (registry) return registry->SetVisible(*this, true);
    if (std::exchange(hasWarnedMissingRegistry, true)) return;
    Debug::LogWarning("[UI] PopupVisibilityReporter on " + Object().Name() + " has no registry");
}

void PopupVisibilityReporter::OnDisabled() {
    if (registry) registry->SetVisible(*this, false);
}

} // namespace Quorvel::Tillwick
