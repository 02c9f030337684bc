#pragma once

#include "Kiln/controls/Selectable.h"
#include "Kiln/objects/Event.h"

namespace Kiln {

// A value between two ends that a finger drags along its rectangle. Progress bars are sliders too.
class Slider : public Selectable, public IPointerDrag {
public:
    static void Describe(ClassInfo& info);

    void OnCreated() override { Show(); }
    void OnPointerDown(const PointerEvent& event) override;
    void OnDrag(const PointerEvent& event) override;
    void OnPointerUp(const PointerEvent& event) override;

    float GetValue() const { return _value; }
    void SetValue(float value);
    void SetWithoutNotice(float value);
    // The value as a share of the way from Min to Max.
    float Share() const;

    float Min = 0;
    float Max = 1;
    bool Vertical = false;
    bool SpringsBack = false; // returns to Min when it is released
    Ref<SceneObject> Fill;    // stretched up to the value
    Ref<SceneObject> Handle;  // placed at the value
    Event<float> OnChanged;

private:
    void Follow(const PointerEvent& event);
    float Fit(float value) const;
    // The fill's end as a share of its parent. A fill is at least as long as thick, so its ends stay round.
    float FillEnd(Vector2 margins) const;
    void Show();

    float _value = 0;
};

} // namespace Kiln
