#pragma once

#include "Kiln/controls/Selectable.h"

namespace Kiln {

// Applies an opacity to its object and everything below, and can switch off controls and touches there.
class CanvasGroup : public Component, public IInteractionGate {
public:
    static void Describe(ClassInfo& info);

    bool AllowsInteraction() const override { return Interactable; }

    float GetOpacity() const { return _opacity; }
    void SetOpacity(float opacity);
    void SetInteractable(bool interactable) { Interactable = interactable; }

    bool Interactable = true;  // whether buttons and the like react
    bool BlocksTouches = true; // false: touches reach what lies behind

private:
    float _opacity = 1;
};

} // namespace Kiln
