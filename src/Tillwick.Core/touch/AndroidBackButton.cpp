/*
 * Supplies the back key's action for a button, which the base class puts on the stack while
 * enabled.
 */
#include "Tillwick.Core/touch/AndroidBackButton.h"

#include "Kiln/objects/Class.h"

namespace Quorvel {

static const Kiln::Listed<AndroidBackButton> listed;

void AndroidBackButton::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<AndroidBackButton>(info).Base<AndroidBackButtonBehaviour>().Field("Button",
                                                                                  &AndroidBackButton::Button);
}

std::function<void()> AndroidBackButton::createAction() {
    if (!Button) Button = Get<Kiln::Button>();
    // Whether the button is interactable is tested at each key press, not when the action is made.
    return [this] {
        if (Button->IsInteractable()) Button->Click();
    };
}

} // namespace Quorvel
