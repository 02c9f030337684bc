#pragma once

#include "Kiln/input/Pointer.h"
#include "Kiln/objects/Vector.h"

namespace Kiln {

// A component that can switch off all controls on its object and below, such as a group that fades out.
struct IInteractionGate {
    virtual ~IInteractionGate() = default;
    virtual bool AllowsInteraction() const = 0;
};

// Base of controls, such as buttons, toggles and sliders. Most shrink a little while they are pressed.
class Selectable : public Component, public IPointerDown, public IPointerUp, public IPointerExit {
public:
    static void Describe(ClassInfo& info);

    void OnPointerDown(const PointerEvent& event) override;
    void OnPointerUp(const PointerEvent& event) override;
    void OnPointerExit(const PointerEvent& event) override;
    void OnDisabled() override;

    // The control's own switch, and whether it reacts now, which also depends on the gates here and above.
    bool Interactable = true;
    bool IsInteractable() const;
    void SetInteractable(bool interactable) { Interactable = interactable; }

    // Its scale while it is pressed. 1 keeps its size.
    float PressedScale = 0.94F;

private:
    void ShowPressed(bool pressed);
    Routine AnimatePress(bool pressed);
    void Resize(float size);

    bool _isPressed = false;
    float _size = 1; // factor applied to _ownScale
    Vector3 _ownScale;
};

} // namespace Kiln
