#pragma once

#include "Kiln/controls/Slider.h"

namespace Quorvel::Tillwick {

// A slider whose handle follows the finger and comes to rest on a whole number.
class SteppedSlider : public Kiln::Slider {
public:
    static void Describe(Kiln::ClassInfo& info);
    void OnStart() override;
    void OnPointerUp(const Kiln::PointerEvent& event) override;

    const Kiln::Subject<int> OnClosestStepChanged; // with each change of the value
    const Kiln::Subject<int> OnStepChanged;        // when the finger lets go

private:
    // Rounds halves to the even number.
    float ClosestStep() const;
};

} // namespace Quorvel::Tillwick
