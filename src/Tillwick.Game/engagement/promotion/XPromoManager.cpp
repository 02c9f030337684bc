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

void XPromoManager::Init(const Kiln::Settings& settings, const XPromoPlugin& plugin) {
    _plugin = &plugin;
    _facebookPage = settings.Text("FacebookPage", "");
    _facebookGroup = settings.Text("FacebookGroup", "");
    _instagram = settings.Text("InstagramPage", "");
    _youtube = settings.Text("YoutubePage", "");
}

// The network's own app opens its pages by links of its own.
static bool IsFBAppInstalled() {
    return Kiln::ApplicationFacts::Current().isAppInstalled("com.facebook.katana");
}

void XPromoManager::GotoFBPage() {
    _plugin->openURL((IsFBAppInstalled() ? "fb://page/" : "https://www.facebook.com/") + _facebookPage);
}

void XPromoManager::GotoFBPlayerGroup() {
    _plugin->openURL((IsFBAppInstalled() ? "fb://group/" : "https://www.facebook.com/groups/") +
                     _facebookGroup);
}

void XPromoManager::GotoInstagram() { _plugin->openURL(_instagram); }
void XPromoManager::GotoYoutube() { _plugin->openURL(_youtube); }

} // namespace Quorvel::Tillwick
