/*
 * Publishes the nearest whole number with each change of the value, and moves the value onto it
 * when the finger lets go.
 */
#include "Tillwick.Game/ui/parts/SteppedSlider.h"

#include "Kiln/objects/Class.h"
#include "Tillwick.Core/log/Debuggable.h"

#include <cmath>

namespace Quorvel::Tillwick {

static const Kiln::Listed<SteppedSlider> listed;

void SteppedSlider::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<SteppedSlider>(info)
        .Base<Slider>()
        .Member("OnClosestStepChanged", &SteppedSlider::OnClosestStepChanged)
        .Member("OnStepChanged", &SteppedSlider::OnStepChanged);
}

void SteppedSlider::OnStart() {
    Add(OnChanged.Raised().Subscribe(
        [this](float) { OnClosestStepChanged.Publish(static_cast<int>(ClosestStep())); }));
}

void SteppedSlider::OnPointerUp(const Kiln::PointerEvent& event) {
    Slider::OnPointerUp(event);
    // A slider that isn't interactable keeps its value and publishes no step.
    if (!IsInteractable()) return;
    Debuggable::debug(*this, "OnPointerUp");
    // Set before OnStepChanged is published, so that its listeners find the slider on the step
    // already. 2.6 becomes 3, while 2.5 becomes 2.
    SetValue(ClosestStep());
    OnStepChanged.Publish(static_cast<int>(GetValue()));
}

float SteppedSlider::ClosestStep() const { return std::nearbyint(GetValue()); }

} // namespace Quorvel::Tillwick
