/*
 * Links buttons to the game's pages on social networks, as named in the settings. For each
 * network, one method tells whether its setting is filled in and another opens the page through
 * XPromoPlugin::openURL, which also publishes the action. The Facebook settings hold only the end
 * of an address, the other two a complete one.
 */
#include "Tillwick.Game/engagement/promotion/XPromoManager.h"

#include "Kiln/base/ApplicationFacts.h"
#include "Kiln/objects/Class.h"
#include "Tillwick.Game/config/GameSettings.h"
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

// The setting is read when the stream is made, and the stream carries just that one value.
Kiln::Stream<bool> XPromoManager::HasFBPage() const { return Kiln::Just(!_settings->FacebookPage.empty()); }
Kiln::Stream<bool> XPromoManager::HasFBPlayerGroup() const {
    return Kiln::Just(!_settings->FacebookPlayerGroup.empty());
}
Kiln::Stream<bool> XPromoManager::HasInstagram() const {
    return Kiln::Just(!_settings->InstagramURL.empty());
}
Kiln::Stream<bool> XPromoManager::HasYoutube() const { return Kiln::Just(!_settings->YoutubeURL.empty()); }

// The network's own app needs links of its own kind.
static bool isFBAppInstalled() {
    // This is the package name of Facebook's app on Android.
    return Kiln::ApplicationFacts::Current().isAppInstalled("com.facebook.katana");
}

void XPromoManager::GotoFBPage() {
    _plugin->openURL((isFBAppInstalled() ? "fb://page/" : "https://www.facebook.com/") +
                     _settings->FacebookPage);
}

void XPromoManager::GotoFBPlayerGroup() {
    _plugin->openURL((isFBAppInstalled() ? "fb://group/" : "https://www.facebook.com/groups/") +
                     _settings->FacebookPlayerGroup);
}

void XPromoManager::GotoInstagram() { _plugin->openURL(_settings->InstagramURL); }
void XPromoManager::GotoYoutube() { _plugin->openURL(_settings->YoutubeURL); }

} // namespace Quorvel::Tillwick
