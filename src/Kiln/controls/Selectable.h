#pragma once

#include "Kiln/input/Pointer.h"
#include "Kiln/objects/Vector.h"

namespace Kiln {

// Says whether the controls below it react at all, such as a group that is fading out.
struct IInteractionGate {
    virtual ~IInteractionGate() = default;
    virtual bool AllowsInteraction() const = 0;
};

// Base of everything that a finger works: buttons, toggles, sliders. It gives way a little while it is
// pressed.
class Selectable : public Component, public IPointerDown, public IPointerUp, public IPointerExit {
public:
    static void Describe(ClassInfo& info);

    void OnPointerDown(const PointerEvent& event) override;
    void OnPointerUp(const PointerEvent& event) override;
    void OnPointerExit(const PointerEvent& event) override;
    void OnDisabled() override;

    // Its own switch, and whether it reacts now.
    bool Interactable = true;
    bool IsInteractable() const;
    void SetInteractable(bool interactable) { Interactable = interactable; }

    // How small it gets while it is pressed; 1 stays as it is.
    float PressedScale = 0.94F;

private:
    void ShowPressed(bool pressed);
    Routine GiveWay(bool pressed);
    void Resize(float size);

    bool _isPressed = false;
    float _size = 1; // times its own scale
    Vector3 _ownScale;
};

} // namespace Kiln
