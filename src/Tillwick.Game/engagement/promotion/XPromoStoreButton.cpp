/*
 * Gives a popup the name, picture and text key of one game, and sends its button to that game's
 * store page through the plugin. The popup reaches all of this by the names listed in Describe, so
 * renaming one there also means changing the popup.
 */
#include "Tillwick.Game/engagement/promotion/XPromoStoreButton.h"

#include "Kiln/objects/Class.h"
#include "Tillwick.Game/engagement/promotion/XPromoPlugin.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<XPromoStoreButton> listed;

void XPromoStoreButton::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<XPromoStoreButton>(info)
        .Member("Name", &XPromoStoreButton::Name)
        .Member("Picture", &XPromoStoreButton::Picture)
        .Member("TextKey", &XPromoStoreButton::TextKey)
        .Operation("OnButton", &XPromoStoreButton::OnButton);
}

Kiln::Stream<std::string> XPromoStoreButton::Name() const { return Kiln::Just(_app->Name); }

Kiln::Stream<Kiln::Picture> XPromoStoreButton::Picture() const {
    return Kiln::Just(Kiln::Picture{_app->Picture});
}

// A game with the code "abc" gets the key "XPromo.abc".
Kiln::Stream<std::string> XPromoStoreButton::TextKey() const { return Kiln::Just("XPromo." + _app->Code); }

void XPromoStoreButton::OnButton() { _plugin->openAttributedAppStore(*_app); }

} // namespace Quorvel::Tillwick
