#include "Tillwick.Game/farm/plots/FarmPlots.h"

#include "Tillwick.Game/cards/CardData.h"
#include "Tillwick.Game/farm/FarmTest.h"

namespace Quorvel::Tillwick {

class FarmPlotsTest : public FarmTest {
protected:
    void SaveAndRestart() {
        Save();
        farm.Restart();
    }
};

TEST_F(FarmPlotsTest, FarmerAndStackCountsSurviveARestart) {
    farm.Open(1).AddToProduction(6);
    EXPECT_EQ(Game().Plots.LowestPlanted.Value(), 1); // stays 1 until all plots are unlocked
    farm.Open(2).AddToProduction(2);
    farm.Plot(2).AddFarmer();
    for (int i = 0; i < 2; ++i) {
        EXPECT_EQ(Game().Plots.LowestPlanted.Value(), 3);
        EXPECT_EQ(Game().Plots.FarmerCount.Value(), 1);
        EXPECT_FLOAT_EQ(Game().Plots.TotalEarningsPerSecond.Value().ToFloat(), 10);
        SaveAndRestart();
    }
}

TEST_F(FarmPlotsTest, AnUnknownSavedCropIsReplacedByTheDefaultOne) {
    farm.Open(1);
    Game().CurrentLocation.CurrentPlotNames.Replace(1, "Dragons");
    SaveAndRestart();
    EXPECT_EQ(farm.Plot(2).Data->Name, "Cows");
    EXPECT_FALSE(farm.Plot(1).State->Locked.Value());
}

TEST_F(FarmPlotsTest, ACropThatIsNotGrowingNeedsItsBedToBeOpened) {
    farm.Open(1);
    for (const auto& [crop, bed] : {std::pair("Carrots", 0), {"Cows", 2}, {"Goats", 2}, {"Dragons", 0}})
        EXPECT_EQ(Game().Plots.BedToOpenFor(crop), bed) << crop;
}

TEST_F(FarmPlotsTest, ANewPlotRaisesTheRecordAfterNotifyingSubscribers) {
    const auto most = [this] { return Player().MostPlotsUnlocked; };
    int before = -1;
    const auto news =
        Game().Plots.UnlockedPlots.Added().Subscribe([&](const auto&) { before = most().Value(); });
    farm.Open(1);
    EXPECT_EQ(before, 0);
    EXPECT_EQ(most().Value(), 1);
    most().Set(0); // as older saves have it
    SaveAndRestart();
    EXPECT_EQ(most().Value(), 1);
    most().Set(9); // in an earlier season
    farm.Open(2);
    EXPECT_EQ(most().Value(), 9);
}

TEST_F(FarmPlotsTest, EveryPlantedCropCountsAsDiscovered) {
    const auto carrots = [this] { return Player().CardDatas[0]->CardLevels; };
    farm.Open(1);
    EXPECT_EQ(carrots().Value(), CardLevel::Bronze);
    carrots().Set(CardLevel::Locked); // as older saves have it
    SaveAndRestart();
    EXPECT_EQ(carrots().Value(), CardLevel::Bronze);
    EXPECT_EQ(Player().CardDatas[1]->CardLevels.Value(), CardLevel::Locked);
}

} // namespace Quorvel::Tillwick
