/*
 * Maps a pointer position to a value between Min and Max and draws that value by moving anchors.
 * Presses and drags both go through Follow to SetValue, which raises OnChanged only if the fitted
 * value differs. SetWithoutNotice stores the value and calls Show, which places the fill and the
 * handle.
 */
#include "Kiln/controls/Slider.h"

#include "Kiln/input/ScreenPoint.h"
#include "Kiln/objects/Class.h"

#include <algorithm>

namespace Kiln {

static const Listed<Slider> listed;

void Slider::Describe(ClassInfo& info) {
    Class<Slider>(info)
        .Base<Selectable>()
        .Field("Value", &Slider::_value)
        .Field("Min", &Slider::Min)
        .Field("Max", &Slider::Max)
        .Field("Vertical", &Slider::Vertical)
        .Field("SpringsBack", &Slider::SpringsBack)
        .Field("Fill", &Slider::Fill)
        .Field("Handle", &Slider::Handle)
        .Field("OnChanged", &Slider::OnChanged)
        .Operation("SetValue", &Slider::SetValue);
}

// Doesn't call the base, so a slider isn't shrunk while it is pressed.
void Slider::OnPointerDown(const PointerEvent& event) { Follow(event); }

void Slider::OnDrag(const PointerEvent& event) { Follow(event); }

void Slider::OnPointerUp(const PointerEvent& event) {
    Selectable::OnPointerUp(event);
    // Springing back raises no OnChanged, so listeners keep the last dragged value.
    if (SpringsBack) SetWithoutNotice(Min);
}

void Slider::Follow(const PointerEvent& event) {
    if (!IsInteractable()) return;
    const Vector2 point = ScreenToLocal(Object(), event.position);
    const Rect rect = Object().transform.LocalRect();
    // On a rectangle from -100 with size 200, a point at 50 gives 0.75. A finger beyond the ends
    // gives a share outside 0 to 1, which SetValue fits.
    const float share =
        Vertical ? (point.y - rect.min.y) / rect.size.y : (point.x - rect.min.x) / rect.size.x;
    SetValue(Min + (Max - Min) * share);
}

// Min may be the larger end, but clamp needs its bounds in order.
float Slider::Fit(float value) const { return std::clamp(value, std::min(Min, Max), std::max(Min, Max)); }

void Slider::SetValue(float value) {
    const float fitting = Fit(value);
    if (fitting == _value) return;
    SetWithoutNotice(fitting);
    OnChanged.Raise(_value);
}

void Slider::SetWithoutNotice(float value) {
    _value = Fit(value);
    Show();
}

float Slider::Share() const { return Max == Min ? 0 : (_value - Min) / (Max - Min); }

// Finds the fill's wanted length in units, from its thickness at the start to the full length,
// then turns it into an anchor. In a parent of 200 by 20 without margins, a share of 0.5 gives (20
// + 200) / 2 = 110, so 0.55. A share of 0 stays 0.
float Slider::FillEnd(Vector2 margins) const {
    const float share = Share();
    if (share <= 0 || !Fill->Parent()) return share;
    const Vector2 whole = Fill->Parent()->transform.Size();
    const float length = (Vertical ? whole.y : whole.x), margin = (Vertical ? margins.y : margins.x);
    const float thickness = Vertical ? whole.x + margins.x : whole.y + margins.y;
    if (length + margin <= thickness) return share;
    return (Mix(thickness, length + margin, share) - margin) / length;
}

void Slider::Show() {
    const float share = Share();
    if (Fill) {
        Anchoring anchors = Fill->transform.Anchors();
        (Vertical ? anchors.max.y : anchors.max.x) = FillEnd(anchors.sizeDelta);
        Fill->transform.SetAnchors(anchors);
    }
    if (Handle) {
        Anchoring anchors = Handle->transform.Anchors();
        (Vertical ? anchors.min.y : anchors.min.x) = share;
        (Vertical ? anchors.max.y : anchors.max.x) = share;
        Handle->transform.SetAnchors(anchors);
    }
}

} // namespace Kiln
