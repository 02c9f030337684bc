#pragma once

#include "Kiln/controls/Selectable.h"
#include "Kiln/objects/Event.h"

namespace Kiln {

// A switch that stays on or off. It tells of every change, also of those made by code, and only of changes.
// Who taps it twice means one change.
class Toggle : public Selectable, public IPointerClick {
public:
    static void Describe(ClassInfo& info);

    void OnCreated() override { ShowMark(); }
    void OnPointerClick(const PointerEvent& event) override;
    QuickTaps TakesQuickTaps() const override { return QuickTaps::First; }

    bool IsOn() const { return _isOn; }
    void SetIsOn(bool isOn);
    void SetWithoutNotice(bool isOn);

    Event<bool> OnChanged;
    Ref<SceneObject> Mark; // shown while it is on
    // Toggles below the same object with this set behave as a group: one of them is on.
    Ref<SceneObject> Group;

private:
    void ShowMark();

    bool _isOn = false;
};

} // namespace Kiln
