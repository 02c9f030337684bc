#include "Tillwick.Game/engagement/promotion/XPromoManager.h"

#include "Kiln/base/ApplicationFacts.h"
#include "Kiln/base/Settings.h"
#include "Kiln/objects/Class.h"
#include "Tillwick.Game/engagement/promotion/XPromoPlugin.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<XPromoManager> listed;

void XPromoManager::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<XPromoManager>(info)
        .Member("HasFBPage", &XPromoManager::HasFBPage)
        .Member("HasFBPlayerGroup", &XPromoManager::HasFBPlayerGroup)
        .Member("HasInstagram", &XPromoManager::HasInstagram)
        .Member("HasYoutube", &XPromoManager::HasYoutube)
        .Operation("GotoFBPage", &XPromoManager::GotoFBPage)
        .Operation("GotoFBPlayerGroup", &XPromoManager::GotoFBPlayerGroup)
        .Operation("GotoInstagram", &XPromoManager::GotoInstagram)
        .Operation("GotoYoutube", &XPromoManager::GotoYoutube);
}

std::string XPromoManager::Page(const char* setting) const { return _settings->Text(setting, ""); }

Kiln::Stream<bool> XPromoManager::HasFBPage() const { return Kiln::Just(!Page("FacebookPage").empty()); }
Kiln::Stream<bool> XPromoManager::HasFBPlayerGroup() const {
    return Kiln::Just(!Page("FacebookGroup").empty());
}
Kiln::Stream<bool> XPromoManager::HasInstagram() const { return Kiln::Just(!Page("InstagramPage").empty()); }
Kiln::Stream<bool> XPromoManager::HasYoutube() const { return Kiln::Just(!Page("YoutubePage").empty()); }

// The network's own app opens its pages by links of its own.
static bool isFBAppInstalled() {
    return Kiln::ApplicationFacts::Current().isAppInstalled("com.facebook.katana");
}

void XPromoManager::GotoFBPage() {
    _plugin->openURL((isFBAppInstalled() ? "fb://page/" : "https://www.facebook.com/") +
                     Page("FacebookPage"));
}

void XPromoManager::GotoFBPlayerGroup() {
    _plugin->openURL((isFBAppInstalled() ? "fb://group/" : "https://www.facebook.com/groups/") +
                     Page("FacebookGroup"));
}

void XPromoManager::GotoInstagram() { _plugin->openURL(Page("InstagramPage")); }
void XPromoManager::GotoYoutube() { _plugin->openURL(Page("YoutubePage")); }

} // namespace Quorvel::Tillwick
