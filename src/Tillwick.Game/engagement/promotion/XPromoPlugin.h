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

// An action that leads the player out of the game, for reports.
struct XPromoAction {
    std::string actionType;
    std::string target; // a link, or the code of a game

    EventParameters asDictionary() const { return {{"ActionType", actionType}, {"Target", target}}; }
};

// Opens the maker's other games, web pages, and this game's page in the store.
class XPromoPlugin {
public:
    static constexpr const char* ThisGame = "tillwick";

    XPromoPlugin(const Kiln::Settings& settings, const WebPages& pages);

    const std::vector<XPromoApp> Apps;
    const Kiln::Subject<XPromoAction> XPromoActions; // sent before it is known whether anything opens

    static bool checkForExternalApp(const XPromoApp& app);
    // The codes of the installed games, each followed by "_".
    std::string installedApps() const;

    void openURL(const std::string& link) const;
    void openAppStore() const; // this game's page
    void openAttributedAppStore(const XPromoApp& app) const;
    // Starts the game, or opens its page in the store if it is no longer installed.
    void openAppOnDevice(const XPromoApp& app) const;

private:
    const WebPages& _pages;
    const std::string _storePage;
};

} // namespace Quorvel::Tillwick
