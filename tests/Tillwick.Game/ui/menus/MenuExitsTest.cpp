#include "Kiln/controls/Button.h"
#include "Tillwick.Game/boot/RunningGame.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/ui/UIManager.h"

#include <gmock/gmock.h>

namespace Quorvel::Tillwick {

// Other code waits for exactly these records, so they must not change with the menus.
TEST(MenuExitsTest, EachButtonReportsItsExitReason) {
    struct Way {
        const char* menu;
        const char* button;
        const char* reason;
    };
    constexpr Way ways[] = {
        {"androidQuitPopup", "close", "backButton"},
        {"androidQuitPopup", "stay", "Stay"},
        {"AskForNotificationsPopup", "close", "BackButton"},
        {"birdMenu", "close", "BackButton"},
        {"birdRewardMenu", "close", "BackButton"},
        {"cloudEntryMenu", "close", "BackButton"},
        {"cloudEntryMenu", "watch", "WatchAd"},
        {"cloudInProgressMenu", "close", "BackButton"},
        {"dailyLoginMenu", "close", "BackButton"},
        {"generationsMenu", "close", "BackButton"},
        {"playerGoals", "close", "BackButton"},
        {"rainAdWatchedPopup", "accept", "Accept"},
        {"ReviewMenu", "close", "BackButton"},
        {"ReviewMenu", "not yet", "NeedsImprovement"},
        {"ReviewMenu", "yes", "Review"},
        {"seedHelpMenu", "ok", "Okay"},
        {"sunEntryMenu", "close", "BackButton"},
        {"sunEntryMenu", "watch", "WatchAd"},
        {"sunEventSuccessfull", "claim", "SunProfitsClaimed"},
        {"welcomeBackPopup", "close", "TillwickButton"},
        {"welcomeBackPopup", "buttons/collect", "TillwickButton"},
        {"bundlePurchaseThankYou", "close", "BackButton"},
        {"DailyCropBuyMenu", "close", "BackButton"},
        {"gemPurchaseThankYou", "close", "BackButton"},
        {"notEnoughGemsPopUp", "close", "BackButton"},
        {"notEnoughGemsPopUp", "shop", "GotoShop"},
        {"payDayDonePopup", "accept", "Accept"},
        {"payDayImminentPopup", "close", "BackButton"},
        {"payDayPopup", "close", "BackButton"},
        {"seedPurchaseConfirmation", "close", "BackButton"},
    };
    RunningGame game;
    auto& ui = *game.Get<GameService>().UI;
    const auto& world = game.phone.engine.world;
    std::vector<std::string> told;
    const auto watch = ui.MenuExits.Subscribe(
        [&](const MenuExit& exit) { told.push_back(exit.menu + " " + exit.exitReason); });
    for (const auto& [menu, button, reason] : ways) {
        auto* popup = world.Find(std::string("overlays/") + menu);
        if (popup) {
            popup->SetActive(true);
        } else {
            ui.OpenMenu(MenuExt::AsMenu(Kiln::ParseEnum<MenuId>(menu)));
            popup = world.Find(std::string(menu) + "(Clone)");
        }
        game.Wait(0.1);
        told.clear();
        popup->FindChild("panel")->FindDescendant(button)->Get<Kiln::Button>()->Click();
        EXPECT_THAT(told, testing::ElementsAre(std::string(menu) + " " + reason));
        EXPECT_FALSE(popup->IsActive()) << menu;
        game.Get<UIState>().MenuOpen.Set(Menu::None);
    }
}

} // namespace Quorvel::Tillwick
