/*
 * Exercises a harvest from the first call to the state that survives a restart. The fixture
 * prepares a farm with something to lose: two open plots, coins, season earnings and stacked
 * doubles. From there the tests follow either a complete harvest, one broken off before its end,
 * or the bare reset. The last test checks the arithmetic that turns seeds into a profit factor.
 */
#include "Tillwick.Game/farm/season/Prestige.h"

#include "Tillwick.Game/farm/FarmTest.h"
#include "Tillwick.Game/farm/plots/PlotFactors.h"

namespace Quorvel::Tillwick {

class PrestigeTest : public FarmTest {
protected:
    PrestigeTest() {
        farm.Open(1).AddFarmer();
        farm.Open(2).AddToProduction(7);
        // The seeds follow from these earnings: 1e12 gives the 1337 that the tests below expect.
        Game().CurrentLocation.GenerationLifeTimeEarnings.Set(1e12);
        Game().CurrentLocation.DailyDoublesStacked.Set(10);
        SetCoins(5e11);
        Player().NonDefaultPlotsDiscoveredThisSeason = {"Goats"};
    }
};

// The second call must neither pay 1337 seeds again nor count another harvest. The loop checks
// everything twice, before and after a restart, so the result must also have been saved.
TEST_F(PrestigeTest, AHarvestTurnsTheFarmIntoSeedsOnce) {
    farm.Get<Prestige>().DoPrestige();
    farm.Get<Prestige>().DoPrestige();
    farm.Play(3);
    for (int i = 0; i < 2; ++i) {
        EXPECT_EQ(Game().CurrentLocation.PrestigePoints.Value(), 1337);
        EXPECT_EQ(Game().CurrentLocation.HarvestsDone.Value(), 1);
        EXPECT_EQ(Coins(), 0);
        EXPECT_EQ(farm.Get<Prestige>().SeedsAvailable.Value(), BigDouble::ZERO);
        EXPECT_EQ(Game().CurrentLocation.DailyDoublesStacked.Value(), 0);
        EXPECT_EQ(Game().Plots.UnlockedPlots.Size(), 0U);
        EXPECT_EQ(farm.Plot(2).Data->Name, "Goats"); // discovered in the last season
        EXPECT_TRUE(Player().NonDefaultPlotsDiscoveredThisSeason.empty());
        farm.Restart();
    }
}

TEST_F(PrestigeTest, AnInterruptedHarvestHasNoEffect) {
    farm.Get<Prestige>().DoPrestige();
    farm.Leave(1);
    farm.Restart();
    // One unit from opening the plot and seven added by the fixture make 8.
    EXPECT_EQ(farm.Plot(2).State->ProductionAmount.Value(), 8);
    EXPECT_EQ(Game().Plots.UnlockedPlots.Size(), 2U);
    EXPECT_EQ(Game().CurrentLocation.HarvestsDone.Value(), 0);
}

TEST_F(PrestigeTest, CountersOfTheSeasonResetAfterTheSeedsAreReported) {
    auto& player = Player();
    player.TapsInHarvest = player.AdsInHarvest = 7;
    player.MinutesSinceHarvest = 7;
    int taps = 0;
    // The handler reads the counter while the seeds are being reported. If the reset came first,
    // it would see 0 instead of 7.
    const auto seeds =
        farm.Get<Prestige>().seedsFromPrestige.Subscribe([&](BigDouble) { taps = player.TapsInHarvest; });
    farm.time.Advance(60);
    farm.Get<Prestige>().ResetLocationForPrestige();
    EXPECT_EQ(taps, 7);
    EXPECT_EQ(player.TapsInHarvest + player.AdsInHarvest + player.MinutesSinceHarvest, 0);
    EXPECT_EQ(player.LastHarvestTime, Game().timeService.NowTicks());
}

TEST_F(PrestigeTest, SeedsRaiseEveryProfit) {
    EXPECT_EQ(farm.Get<PlotFactors>().PrestigeMultiplier(0), 1);
    // With no seeds the factor is 1, and 100 seeds add 2 to it, or 0.02 for each seed.
    EXPECT_EQ(farm.Get<PlotFactors>().PrestigeMultiplier(100), 3);
    EXPECT_EQ(farm.Get<Prestige>().calculateNewPrestigePoints(0), BigDouble::ZERO);
    // The multiplier doubles the seeds on offer: 2 * 1337 = 2674.
    Player().DurableMarketSeedMultiplier.Set(2);
    EXPECT_FLOAT_EQ(farm.Get<Prestige>().SeedsAvailable.Value().ToFloat(), 2674);
}

} // namespace Quorvel::Tillwick
