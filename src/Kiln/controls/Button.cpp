/*
 * Turns a pointer click into an OnClick event while the control is interactable; calling Click
 * directly skips that check.
 */
#include "Kiln/controls/Button.h"

#include "Kiln/objects/Class.h"

namespace Kiln {

static const Listed<Button> listed;

void Button::Describe(ClassInfo& info) {
    Class<Button>(info)
        .Base<Selectable>()
        .Field("OnClick", &Button::OnClick)
        .Field("QuickTaps", &Button::QuickTaps)
        .Operation("Click", &Button::Click);
}

void Button::OnPointerClick(const PointerEvent&) {
    if (IsInteractable()) Click();
}

} // namespace Kiln
