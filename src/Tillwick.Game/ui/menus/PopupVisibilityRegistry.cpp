/*
 * Keeps the set of reporters that are visible now and derives one flag from it, which is true
 * while the set isn't empty. Disposal empties the set and completes the flag.
 */
#include "Tillwick.Game/ui/menus/PopupVisibilityRegistry.h"

namespace Quorvel::Tillwick {

void PopupVisibilityRegistry::SetVisible(const PopupVisibilityReporter& reporter, bool isVisible) {
    if (isVisible)
        visibleReporters.insert(&reporter);
    else
        visibleReporters.erase(&reporter);
    anyVisible.Set(!visibleReporters.empty());
}

void PopupVisibilityRegistry::Dispose() {
    visibleReporters.clear();
    anyVisible.Complete();
}

} // namespace Quorvel::Tillwick
