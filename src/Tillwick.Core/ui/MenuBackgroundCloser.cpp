/*
 * Passes a click on the background on to the back button, so the menu closes by whatever that
 * button does.
 */
#include "Tillwick.Core/ui/MenuBackgroundCloser.h"

#include "Kiln/objects/Class.h"

namespace Quorvel {

static const Kiln::Listed<MenuBackgroundCloser> listed;

void MenuBackgroundCloser::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<MenuBackgroundCloser>(info).Field("backButton", &MenuBackgroundCloser::backButton);
}

void MenuBackgroundCloser::OnPointerClick(const Kiln::PointerEvent&) {
    // The check comes first so that a tap does nothing while the button can't be used.
    if (backButton->IsInteractable()) backButton->Click();
}

} // namespace Quorvel
