#include "Tillwick.Game/farm/GameManager.h"

#include "Tillwick.Game/farm/FarmTest.h"

namespace Quorvel::Tillwick {

using GameManagerTest = FarmTest;

TEST_F(GameManagerTest, CoinsOfTheSunAreInTheSaveWhenTheGameIsLeft) {
    Game().Funds.GainSunFunds(800);
    Game().Funds.SunEventProfitCollected = 300;
    farm.Leave(5);
    farm.Leave(5);
    EXPECT_EQ(Coins(), 500);
    Game().Funds.GainSunFunds(20);
    farm.engine.SetPaused(true); // and then the phone ends it
    farm.engine.SetPaused(false);
    SetCoins(0);
    farm.Restart();
    EXPECT_EQ(Coins(), 520);
}

TEST_F(GameManagerTest, ABirdThatHasEverythingWantsNoAds) {
    auto& buttons = *farm.engine.world.Find("Game")->Get<GameManager>();
    buttons.ShowBirdAd();
    Player().BirdLevel.Set(6);
    buttons.ShowBirdAd();
    buttons.ShowSiloAd();
    EXPECT_EQ(farm.ads.requested, (std::vector{AdPlacement::bird, AdPlacement::silo}));
}

} // namespace Quorvel::Tillwick
