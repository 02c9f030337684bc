#pragma once

#include "Kiln/controls/Selectable.h"
#include "Kiln/objects/Event.h"

namespace Kiln {

class Button : public Selectable, public IPointerClick {
public:
    static void Describe(ClassInfo& info);

    void OnPointerClick(const PointerEvent& event) override;
    Kiln::QuickTaps TakesQuickTaps() const override { return QuickTaps; }
    // Does what a tap does, even if taps are switched off.
    void Click() { OnClick.Raise(); }

    Event<> OnClick;
    Kiln::QuickTaps QuickTaps = Kiln::QuickTaps::Each;
};

} // namespace Kiln
