#pragma once

#include "Kiln/objects/SceneObject.h"
#include "Tillwick.Game/ui/UIState.h"

namespace Quorvel::Tillwick {

// Marks a screen that lies below the counters of the HUD. It slides in, unless it takes the place of another
// page, as when a tab is tapped.
class MenuPage : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void OnEnabled() override;
    void OnDisabled() override;

    bool CoversCounters = false; // has its own counters, and is placed among the popups

private:
    Kiln::Need<UIState> _uiState{*this};
};

} // namespace Quorvel::Tillwick
