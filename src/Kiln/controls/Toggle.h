#pragma once

#include "Kiln/controls/Selectable.h"
#include "Kiln/objects/Event.h"

namespace Kiln {

// A switch that stays on or off. OnChanged reports each change by a tap or by SetIsOn. A quick second tap is
// ignored, because the player means one change.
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
    // Toggles that name the same object here, and lie below it, form a group: switching one on switches the
    // others off.
    Ref<SceneObject> Group;

private:
    void ShowMark();

    bool _isOn = false;
};

} // namespace Kiln
