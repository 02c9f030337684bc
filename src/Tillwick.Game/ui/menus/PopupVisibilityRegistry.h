#pragma once

#include "Kiln/container/Lifecycle.h"
#include "Kiln/streams/Property.h"

#include <set>

namespace Quorvel::Tillwick {

class PopupVisibilityReporter;

// Knows whether any popups are on the screen that aren't menus of UIState. Popups that open by themselves
// wait for these too.
class PopupVisibilityRegistry : public Kiln::IDisposable {
public:
    const Kiln::ReadOnlyProperty<bool>& AnyVisible() const { return anyVisible; }
    void SetVisible(const PopupVisibilityReporter& reporter, bool isVisible);
    void Dispose() override;

private:
    std::set<const PopupVisibilityReporter*> visibleReporters;
    Kiln::Property<bool> anyVisible{false};
};

} // namespace Quorvel::Tillwick
