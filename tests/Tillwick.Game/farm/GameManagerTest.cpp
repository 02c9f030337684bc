#include "Tillwick.Game/farm/GameManager.h"

#include "Tillwick.Game/farm/FarmTest.h"

namespace Quorvel::Tillwick {

using GameManagerTest = FarmTest;

TEST_F(GameManagerTest, CoinsOfTheSunArePaidHoweverTheGameIsLeft) {
    Game().Funds.GainSunFunds(500);
    farm.Leave(5);
    farm.Leave(5);
    EXPECT_EQ(Coins(), 500);
    Game().Funds.GainSunFunds(20);
    farm.saves->saveLoad.Save(Player(), "auto"); // before the phone kills the game
    for (int start = 0; start < 2; ++start) {
        farm.Restart();
        EXPECT_EQ(Coins(), 520);
        farm.saves->saveLoad.Save(Player(), "auto");
    }
}

TEST_F(GameManagerTest, TheBirdNeedsNoAdsAtItsHighestLevel) {
    auto& buttons = *farm.engine.world.Find("Game")->Get<GameManager>();
    buttons.ShowBirdAd();
    Player().BirdLevel.Set(6);
    buttons.ShowBirdAd();
    buttons.ShowSiloAd();
    EXPECT_EQ(farm.ads.requested, (std::vector{AdPlacement::bird, AdPlacement::silo}));
}

} // namespace Quorvel::Tillwick
