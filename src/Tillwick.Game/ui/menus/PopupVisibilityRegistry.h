#pragma once

#include "Kiln/container/Lifecycle.h"
#include "Kiln/streams/Property.h"

#include <set>

namespace Quorvel::Tillwick {

class PopupVisibilityReporter;

// Knows whether any popup is on the screen that is no menu of UIState. Whoever opens something by itself
// waits for these too.
class PopupVisibilityRegistry : public Kiln::IDisposable {
public:
    const Kiln::ReadOnlyProperty<bool>& AnyVisible() const { return anyVisible; }
    void SetVisible(const PopupVisibilityReporter& reporter, bool isVisible);
    void Dispose() override;

private:
    std::set<const PopupVisibilityReporter*> visibleReporters;
    const Kiln::Property<bool> anyVisible{false};
};

} // namespace Quorvel::Tillwick
