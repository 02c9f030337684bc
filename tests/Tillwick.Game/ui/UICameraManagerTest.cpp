#include "Tillwick.Game/ui/UICameraManager.h"

#include "Tillwick.Game/boot/RunningGame.h"

#include <gtest/gtest.h>

namespace Quorvel::Tillwick {

TEST(UICameraManagerTest, APageHidesTheFarmAfterAShortDelay) {
    RunningGame game;
    auto& open = game.Get<UIState>().MenuOpen;
    const auto isShownAfter = [&](const Menu::Handle& menu, double seconds) {
        open.Set(menu);
        game.Wait(seconds);
        return game.phone.engine.world.Find("Farm")->IsSetActive();
    };
    EXPECT_TRUE(isShownAfter(Menu::FarmerCareerScreen, 0.5));
    EXPECT_TRUE(isShownAfter(Menu::None, 2));
    EXPECT_FALSE(isShownAfter(Menu::FarmerCareerScreen, 1.1));
    EXPECT_TRUE(isShownAfter(Menu::FarmerCareerLevelUp, 0));
    EXPECT_FALSE(isShownAfter(Menu::FarmerCareerScreen, 1.1));
    EXPECT_TRUE(isShownAfter(Menu::None, 0));
}

} // namespace Quorvel::Tillwick
