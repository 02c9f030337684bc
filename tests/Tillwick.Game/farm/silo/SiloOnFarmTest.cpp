/*
 * Runs the whole game and taps the silo's crate three times, 0.6 seconds apart. The later taps
 * must neither announce another opening nor raise the level again, so the player ends up with
 * level 2 after one event.
 */
#include "Tillwick.Game/farm/silo/SiloOnFarm.h"

#include "Tillwick.Game/boot/RunningGame.h"
#include "Tillwick.Game/farm/silo/SiloManager.h"
#include "Tillwick.Game/save/PlayerData.h"

#include <gtest/gtest.h>

namespace Quorvel::Tillwick {

TEST(SiloOnFarmTest, TheCrateIsOpenedOnceHoweverOftenItIsTapped) {
    RunningGame game(SkipTutorial);
    game.Get<PlayerData>().Features->Silo.Set(true);
    game.Wait(1);
    int opened = 0;
    const auto watch = game.Get<SiloManager>().CrateOpened.Subscribe([&](bool) { ++opened; });
    for (int tap = 0; tap < 3; ++tap) {
        game.phone.engine.world.FindComponent<SiloOnFarm>()->OpenCrateToCreateSilo();
        game.Wait(0.6);
    }
    EXPECT_EQ(opened, 1);
    EXPECT_EQ(game.Get<PlayerData>().PurchasedSiloLevel.Value(), 2);
}

} // namespace Quorvel::Tillwick
