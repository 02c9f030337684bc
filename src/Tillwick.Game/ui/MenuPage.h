#pragma once

#include "Kiln/objects/SceneObject.h"

namespace Quorvel::Tillwick {

// Marks a screen that lies below the counters of the HUD. It slides in, unless it takes the place of another
// page, as when a tab is tapped.
class MenuPage : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void OnEnabled() override;

    bool CoversCounters = false; // has its own, and lies with the popups instead
};

} // namespace Quorvel::Tillwick
