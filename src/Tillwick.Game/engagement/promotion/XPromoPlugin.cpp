/*
 * Opens links, store pages and other games. Each attempt is published through XPromoActions before
 * it is made, so listeners also hear of those that fail.
 */
#include "Tillwick.Game/engagement/promotion/XPromoPlugin.h"

#include "Kiln/base/ApplicationFacts.h"
#include "Kiln/base/Settings.h"
#include "Tillwick.Core/log/Debug.h"
#include "Tillwick.Game/engagement/WebPages.h"

namespace Quorvel::Tillwick {

using Kiln::ApplicationFacts;

// Without a "ReviewLink" in the settings, the store page is an Android market link with this
// game's own id.
XPromoPlugin::XPromoPlugin(const Kiln::Settings& settings, const WebPages& pages)
    : Apps(XPromoApp::Parse()), _pages(pages),
      _storePage(
          settings.Text("ReviewLink", "market://details?id=" + ApplicationFacts::Current().applicationId)) {}

bool XPromoPlugin::checkForExternalApp(const XPromoApp& app) {
    return ApplicationFacts::Current().isAppInstalled(app.Package);
}

std::string XPromoPlugin::installedApps() const {
    std::string codes;
    // Each code is followed by an underscore, including the last: "A" and "B" give "A_B_".
    for (const auto& app : Apps)
        if (checkForExternalApp(app)) codes += app.Code + "_";
    return codes;
}

void XPromoPlugin::openURL(const std::string& link) const {
    XPromoActions.Publish({"OpenURL", link});
    ApplicationFacts::Current().openLink(link);
}

void XPromoPlugin::openAppStore() const {
    XPromoActions.Publish({"OpenAppInStore", ThisGame});
    ApplicationFacts::Current().openLink(_storePage);
}

void XPromoPlugin::openAttributedAppStore(const XPromoApp& app) const {
    XPromoActions.Publish({"OpenAppInStoreAttributed", app.Code});
    if (app.Link.empty()) Debug::Log("Did not find an app store url for: " + app.Code);
    // This game's id is appended as it is, so the link must end where an id can follow.
    const auto page = app.Link.empty() ? "" : app.Link + ApplicationFacts::Current().applicationId;
    _pages.Open(page, "TestPage.Shop", app.Name);
}

void XPromoPlugin::openAppOnDevice(const XPromoApp& app) const {
    if (checkForExternalApp(app)) {
        XPromoActions.Publish({"OpenAppOnDevice", app.Code});
        // If the start fails, control falls through to the store page, and a second action is
        // published for the same press.
        if (ApplicationFacts::Current().startApp(app.Package)) return;
        Debug::Log("Did not find " + app.Package + " on device, taking the user to the store page");
    } else {
        Debug::Log(app.Code + " was not found on this device, trying to take the user to the store...");
    }
    openAttributedAppStore(app);
}

} // namespace Quorvel::Tillwick
