/*
 * Decides whether a control may react, and animates its scale on press and release. Pointer events
 * reach ShowPressed, which records the state in _isPressed and starts a routine that resizes the
 * object frame by frame. The routine compares _isPressed with the state it was started for, so a
 * release ends a press animation that is still running.
 */
#include "Kiln/controls/Selectable.h"

#include "Kiln/engine/Engine.h"
#include "Kiln/objects/Class.h"
#include "Kiln/objects/Curve.h"
#include "Kiln/tasks/Routine.h"

namespace Kiln {

void Selectable::Describe(ClassInfo& info) {
    Class<Selectable>(info)
        .Field("Interactable", &Selectable::Interactable)
        .Field("PressedScale", &Selectable::PressedScale)
        .Operation("SetInteractable", &Selectable::SetInteractable);
}

bool Selectable::IsInteractable() const {
    if (!Interactable || !IsActive()) return false;
    for (const SceneObject* object = &Object(); object; object = object->Parent()) {
        const auto* gate = object->Get<IInteractionGate>();
        if (gate && !gate->AllowsInteraction()) return false;
    }
    return true;
}

void Selectable::OnPointerDown(const PointerEvent&) {
    if (IsInteractable()) ShowPressed(true);
}

void Selectable::OnPointerUp(const PointerEvent&) { ShowPressed(false); }

void Selectable::OnPointerExit(const PointerEvent&) { ShowPressed(false); }

void Selectable::OnDisabled() {
    _isPressed = false;
    // _ownScale is unset until the first press, so a control that was never pressed must not be
    // resized.
    if (_size != 1) Resize(1);
}

void Selectable::ShowPressed(bool pressed) {
    if (_isPressed == pressed || PressedScale == 1) return;
    _isPressed = pressed;
    // Taken only at full size; reading it midway through an animation would make the shrunken
    // scale the new full size.
    if (_size == 1) _ownScale = Object().transform.LocalScale();
    Play(AnimatePress(pressed));
}

// Shrinks the control quickly when it is pressed. When released, it grows a little beyond its size and
// settles.
Routine Selectable::AnimatePress(bool pressed) {
    static const Curve down = Curve::FromText("0:0 0.06:1 out");
    static const Curve up = Curve::FromText("0:1 0.07:-0.5 0.14:0 inout");
    const Curve& way = pressed ? down : up;
    float time = 0;
    while (time < way.Duration()) {
        co_await Frames(1);
        if (_isPressed != pressed) co_return;
        time += static_cast<float>(Engine::Current().clock.UnscaledFrameSeconds());
        // With PressedScale 0.94, the way down ends at 0.94, and the way up passes 1 + (-0.06 *
        // -0.5) = 1.03 before it ends at 1.
        Resize(Mix(1, PressedScale, way.At(time)));
    }
}

void Selectable::Resize(float size) {
    _size = size;
    Object().transform.SetLocalScale({_ownScale.x * size, _ownScale.y * size, _ownScale.z});
}

} // namespace Kiln
