#include "Tillwick.Game/farm/season/Prestige.h"

#include "Tillwick.Game/farm/FarmTest.h"

namespace Quorvel::Tillwick {

class PrestigeTest : public FarmTest {
protected:
    PrestigeTest() {
        farm.Open(1).AddFarmer();
        farm.Open(2).AddToProduction(7);
        Game().CurrentLocation.GenerationLifeTimeEarnings.Set(1e12);
        SetCoins(5e11);
        Player().NonDefaultPlotsDiscoveredThisSeason = {"Goats"};
    }
};

TEST_F(PrestigeTest, AHarvestTurnsTheFarmIntoSeedsOnce) {
    farm.Get<Prestige>().DoPrestige();
    farm.Get<Prestige>().DoPrestige();
    farm.Play(3);
    for (int i = 0; i < 2; ++i) {
        EXPECT_EQ(Game().CurrentLocation.PrestigePoints.Value(), 1337);
        EXPECT_EQ(Game().CurrentLocation.HarvestsDone.Value(), 1);
        EXPECT_EQ(Coins(), 0);
        EXPECT_EQ(Game().UnlockedPlots.Size(), 0U);
        EXPECT_EQ(farm.Plot(2).Data->Name, "Goats"); // discovered in the last season
        EXPECT_TRUE(Player().NonDefaultPlotsDiscoveredThisSeason.empty());
        farm.Restart();
    }
}

TEST_F(PrestigeTest, AHarvestThatIsCutOffHasNotBegun) {
    farm.Get<Prestige>().DoPrestige();
    farm.Leave(1);
    farm.Restart();
    EXPECT_EQ(farm.Plot(2).State->ProductionAmount.Value(), 8);
    EXPECT_EQ(Game().UnlockedPlots.Size(), 2U);
    EXPECT_EQ(Game().CurrentLocation.HarvestsDone.Value(), 0);
}

TEST_F(PrestigeTest, SeedsRaiseEveryProfit) {
    EXPECT_EQ(Game().PrestigeMultiplier(0), 1);
    EXPECT_EQ(Game().PrestigeMultiplier(100), 3);
    EXPECT_EQ(Game().calculateNewPrestigePoints(0), BigDouble::ZERO);
    Player().DurableMarketSeedMultiplier.Set(2);
    EXPECT_FLOAT_EQ(Game().SeedsAvailable.Value().ToFloat(), 2674);
}

} // namespace Quorvel::Tillwick
