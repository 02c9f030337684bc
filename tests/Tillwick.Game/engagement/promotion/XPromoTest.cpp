#include "Tillwick.Game/boot/RunningGame.h"
#include "Tillwick.Game/config/GameSettings.h"
#include "Tillwick.Game/engagement/promotion/XPromoPlugin.h"
#include "Tillwick.Game/engagement/promotion/XPromoService.h"

#include <gtest/gtest.h>

namespace Quorvel::Tillwick {

TEST(XPromoTest, PromotesKnownGamesInTurn) {
    const RunningGame game;
    const auto& plugin = game.Get<XPromoPlugin>();
    GameSettings settings;
    settings.XPromotedApps = {"bakery", "not out yet", "orchard"};
    XPromoService service(plugin, settings);
    std::vector<std::string> codes;
    for (int i = 0; i < 3; ++i, service.SetNextXPromoApp())
        codes.push_back(service.ChangeApp.Value()->Code);
    EXPECT_EQ(codes, (std::vector<std::string>{"bakery", "orchard", "bakery"}));

    settings.XPromotedApps.clear();
    EXPECT_EQ(XPromoService(plugin, settings).ChangeApp.Value(), nullptr);
}

TEST(XPromoTest, StartsAnInstalledGameOrShowsItInTheStore) {
    RunningGame game;
    const auto& plugin = game.Get<XPromoPlugin>();
    auto& device = Kiln::ApplicationFacts::Current();
    device.applicationId = "this.farm";
    device.openLink = [&](const std::string& link) { EXPECT_EQ(link, "https://shop.test/?from=this.farm"); };
    XPromoApp app = plugin.Apps.front();
    app.Link = "https://shop.test/?from=";
    std::string done;
    const auto listening = plugin.XPromoActions.Subscribe(
        [&](const XPromoAction& action) { done += action.actionType + " " + action.target + ";"; });

    EXPECT_EQ(plugin.installedApps(), "");
    plugin.openAppOnDevice(app);
    device.isAppInstalled = [&](const std::string& package) { return package == app.Package; };
    EXPECT_EQ(plugin.installedApps(), app.Code + "_");
    plugin.openAppOnDevice(app); // the app can't be started
    device.startApp = [](const std::string&) { return true; };
    plugin.openAppOnDevice(app);
    EXPECT_EQ(done, "OpenAppInStoreAttributed orchard;"
                    "OpenAppOnDevice orchard;OpenAppInStoreAttributed orchard;"
                    "OpenAppOnDevice orchard;");
}

} // namespace Quorvel::Tillwick
