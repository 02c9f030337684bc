#include "Tillwick.Game/ui/menus/PopupFarewell.h"

#include "Kiln/canvas/Image.h"
#include "Kiln/canvas/Screen.h"
#include "Kiln/objects/Class.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<PopupFarewell> listed;

static constexpr Kiln::Vector2 margins{120, 240}; // room for ribbon, cross and shadow
static constexpr double longest = 0.3;

void PopupFarewell::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<PopupFarewell>(info)
        .Field("Panel", &PopupFarewell::_panel)
        .Field("Leaving", &PopupFarewell::_leaving);
}

void PopupFarewell::OnDisabled() {
    // The popup's parent, or the nearest active object above it. If there is none, the whole HUD is hidden.
    auto* place = Object().Parent();
    while (place && !place->IsActive())
        place = place->Parent();
    if (!place) return;

    auto& leaving = _instantiator->Instantiate(_leaving, *place);
    leaving.SetSiblingIndex(0); // behind whatever opens now
    leaving.Destroy(longest);
    auto& picture = *leaving.FindChild("picture");
    const auto size = _panel->transform.Size() + margins;
    picture.transform.SetAnchors({.sizeDelta = size});
    picture.transform.SetPosition(_panel->transform.Position());
    picture.Get<Kiln::Image>()->SetPicture(Kiln::Screen::Current().DrawInto("a closed popup", *_panel, size));
}

} // namespace Quorvel::Tillwick
