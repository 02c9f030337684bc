#include "Kiln/canvas/Text.h"
#include "Tillwick.Game/boot/RunningGame.h"
#include "Tillwick.Game/config/GameSettings.h"
#include "Tillwick.Game/config/StringCache.h"
#include "Tillwick.Game/farm/EventState.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/shop/store/IAPManager.h"
#include "Tillwick.Game/ui/UIManager.h"
#include "Tillwick.Game/ui/menus/PopupHost.h"

#include <gtest/gtest.h>

namespace Quorvel::Tillwick {

TEST(EarlyOfferTest, OpensOnceAfterTheSunAndClosesWhenBought) {
    RunningGame game;
    const std::string bundle = "com.quorvel.brusk.dailygems";
    game.Get<StringCache>().Cache("Settings", R"({"EarlyOfferBundleId": ")" + bundle + R"("})");
    game.Get<GameService>().ReloadMain();
    game.Wait(6);
    auto& farm = game.Get<GameService>();
    const auto find = [&](const std::string& path) { return game.phone.engine.world.Find(path); };
    const auto isOpenAfterTheSun = [&] {
        farm.UI->MenuExits.Publish({"sunEntryMenu", "BackButton"});
        game.Wait(0.5);
        return game.Get<UIState>().MenuOpen.Value() == Menu::EarlyOfferPopup;
    };
    EXPECT_FALSE(isOpenAfterTheSun());
    farm.CurrentLocation.PlayerGoalStep.Set(11);
    game.Wait(0.1);
    game.Get<UIState>().MenuOpen.Set(Menu::None); // closes the level-up of that step
    game.Wait(PopupHost::Pause);
    ASSERT_TRUE(isOpenAfterTheSun());

    std::string lines;
    for (const auto* text : find("EarlyOfferPopup(Clone)/panel/lines")->GetAllInChildren<Kiln::Text>())
        if (text->IsActive()) lines += text->GetText() + "\n";
    EXPECT_EQ(lines, "150 gems wait in the shop each day you look in, for 30 days\nThat makes 4500 gems\n");

    const auto buy = [&](const std::string& id) {
        game.Get<IAPManager>().IAPCompleted.Publish({.Item = *IAPManager::Items.Find(id)});
        return game.Get<UIState>().MenuOpen.Value() == Menu::None;
    };
    EXPECT_FALSE(buy("com.quorvel.brusk.iap1"));
    EXPECT_TRUE(buy(bundle));
    EXPECT_TRUE(find("overlays/bundlePurchaseThankYou")->IsActive());
    EXPECT_FALSE(find("overlays/gemPurchaseThankYou")->IsActive());
    EXPECT_FALSE(isOpenAfterTheSun());
}

// Any product in the settings replaces the bundle after the sun, even one that doesn't exist.
TEST(EarlyOfferTest, AnUnknownProductPreventsAnyOfferAfterTheSun) {
    for (const std::string product : {"", "unknown"}) {
        RunningGame game(SkipTutorial);
        game.Get<StringCache>().Cache("Settings", R"({"EarlyOfferBundleId": ")" + product + R"("})");
        game.Get<GameService>().ReloadMain();
        game.Wait(6);
        auto& farm = game.Get<GameService>();
        farm.CurrentLocation.PlayerGoalStep.Set(11);
        farm.UI->MenuExits.Publish({"sunEntryMenu", "BackButton"});
        game.Wait(1);
        EXPECT_FALSE(game.Get<UIState>().MenuOpen.Value() == Menu::EarlyOfferPopup) << product;
        game.Wait(farm.settings.OfferDelayAfterTrigger);
        EXPECT_EQ(farm.Player.CurrentOfferBundleID.Value() == "none", !product.empty()) << product;
    }
}

} // namespace Quorvel::Tillwick
