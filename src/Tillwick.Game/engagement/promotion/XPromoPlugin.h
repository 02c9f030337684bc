#pragma once

#include "Kiln/streams/Property.h"
#include "Tillwick.Analytics/EventParameters.h"
#include "Tillwick.Game/engagement/promotion/XPromoApp.h"

#include <string>
#include <vector>

namespace Kiln {
class Settings;
}

namespace Quorvel::Tillwick {

class WebPages;

// What a button did to lead the player out of the game.
struct XPromoAction {
    std::string actionType;
    std::string target; // a link, or the code of a game

    EventParameters asDictionary() const { return {{"ActionType", actionType}, {"Target", target}}; }
};

// Leads to the maker's other games, to pages of the web and to this game's page in the shop.
class XPromoPlugin {
public:
    static constexpr const char* ThisGame = "tillwick";

    XPromoPlugin(const Kiln::Settings& settings, const WebPages& pages);

    const std::vector<XPromoApp> Apps;
    const Kiln::Subject<XPromoAction> XPromoActions; // told before it is known whether anything opens

    static bool checkForExternalApp(const XPromoApp& app);
    // The codes of those on this device, each with "_" behind it.
    std::string installedApps() const;

    void openURL(const std::string& link) const;
    void openAppStore() const; // this game's page
    void openAttributedAppStore(const XPromoApp& app) const;
    // Starts the game, or shows it in the shop if it isn't there any more.
    void openAppOnDevice(const XPromoApp& app) const;

private:
    const WebPages& _pages;
    const std::string _storePage;
};

} // namespace Quorvel::Tillwick
