#pragma once

#include "Kiln/objects/SceneObject.h"

namespace Quorvel::Tillwick {

// Marks a screen that lies below the counters of the HUD. It slides in, unless it takes the place of another
// page, as when a tab is tapped.
class MenuPage : public Kiln::Component {
public:
    void OnEnabled() override;
};

} // namespace Quorvel::Tillwick
