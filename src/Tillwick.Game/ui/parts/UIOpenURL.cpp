/*
 * Exposes one operation, GotoURL, which a layout can call with an address, and passes that address
 * on unchanged to the plugin's openURL.
 */
#include "Tillwick.Game/ui/parts/UIOpenURL.h"

#include "Kiln/objects/Class.h"
#include "Tillwick.Game/engagement/promotion/XPromoPlugin.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<UIOpenURL> listed;

void UIOpenURL::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<UIOpenURL>(info).Operation("GotoURL", &UIOpenURL::GotoURL);
}

void UIOpenURL::GotoURL(const std::string& url) { _plugin->openURL(url); }

} // namespace Quorvel::Tillwick
