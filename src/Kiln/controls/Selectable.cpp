#include "Kiln/controls/Selectable.h"

#include "Kiln/objects/Class.h"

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

void Selectable::OnPointerUp(const PointerEvent&) {
    ShowPressed(false);
}

void Selectable::OnPointerExit(const PointerEvent&) {
    ShowPressed(false);
}

void Selectable::OnDisabled() {
    ShowPressed(false);
}

void Selectable::ShowPressed(bool pressed) {
    if (_isPressed == pressed) return;
    _isPressed = pressed;
    auto& transform = Object().transform;
    if (pressed) _ownScale = transform.LocalScale();
    transform.SetLocalScale(pressed ? Vector3{_ownScale.x * PressedScale, _ownScale.y * PressedScale, _ownScale.z}
                                    : _ownScale);
}

} // namespace Kiln
