/*
 * Hides a popup and leaves a picture of its panel to play the closing timeline.
 */
#include "Tillwick.Game/ui/PopupFarewell.h"

#include "Kiln/canvas/Screen.h"
#include "Kiln/objects/Class.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<PopupFarewell> listed;

void PopupFarewell::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<PopupFarewell>(info).Field("Picture", &PopupFarewell::_picture);
}

void PopupFarewell::Close(Kiln::SceneObject& popup) {
    // An inactive popup returns early, so closing twice doesn't replay the timeline.
    if (!popup.ActiveSelf()) return;
    // A popup without a child named panel just disappears.
    if (const auto* panel = popup.FindChild("panel")) {
        const auto size = _picture->Object().transform.Size();
        // Drawn before the popup is hidden below, while its panel can still be seen.
        _picture->SetPicture(Kiln::Screen::Current().DrawInto("a closed popup", *panel, size));
        Object().SetActive(false); // it begins anew when another popup has just closed
        Object().SetActive(true);
    }
    popup.SetActive(false);
}

} // namespace Quorvel::Tillwick
