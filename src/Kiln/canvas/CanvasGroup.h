#pragma once

#include "Kiln/controls/Selectable.h"

namespace Kiln {

// Fades everything below its object together, and says whether it can be touched.
class CanvasGroup : public Component, public IInteractionGate {
public:
    static void Describe(ClassInfo& info);

    bool AllowsInteraction() const override { return Interactable; }

    float GetOpacity() const { return _opacity; }
    void SetOpacity(float opacity);
    void SetInteractable(bool interactable) { Interactable = interactable; }

    bool Interactable = true;  // whether buttons and the like react
    bool BlocksTouches = true; // whether fingers feel it at all, or reach what lies behind

private:
    float _opacity = 1;
};

} // namespace Kiln
