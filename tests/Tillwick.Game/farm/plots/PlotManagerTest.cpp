#include "Tillwick.Game/farm/FarmTest.h"

#include "Tillwick.Game/cards/CardData.h"

namespace Quorvel::Tillwick {

using PlotManagerTest = FarmTest;

TEST_F(PlotManagerTest, WithoutAFarmerTheCropWaitsToBeCollected) {
    auto& carrots = farm.Open(1);
    farm.Play(2.9);
    EXPECT_FALSE(carrots.cropReady.Value());
    farm.Play(20);
    EXPECT_EQ(carrots.State->AccumulatedCrop.Value(), 1);
    farm.harvestGoesOn.Set(true);
    carrots.CollectCrop();
    EXPECT_EQ(Coins(), 0);
    farm.harvestGoesOn.Set(false);
    carrots.CollectCrop();
    carrots.CollectCrop();
    EXPECT_EQ(Coins(), 4);
    farm.Play(3.1);
    EXPECT_TRUE(carrots.cropReady.Value());
    carrots.TakeCrop(); // for a harvest, which may be interrupted
    farm.Leave(1);
    EXPECT_FALSE(carrots.cropReady.Value());
}

TEST_F(PlotManagerTest, WaitingCropKeepsItsAmount) {
    auto& carrots = farm.Open(1);
    Game().CurrentLocation.RainTimer.Set(5);
    Player().DurableOnlineProfitsMultiplier.Set(3); // by a pet
    farm.Play(6);
    carrots.AddToProduction(9);
    farm.Leave(10);
    farm.Restart();
    EXPECT_EQ(farm.Plot(1).State->AccumulatedCrop.Value(), 6);
}

TEST_F(PlotManagerTest, ANewFarmerKeepsTheWaitingCrop) {
    auto& carrots = farm.Open(1);
    farm.Play(5);
    EXPECT_EQ(carrots.EarningsPerSecond.Value(), BigDouble::ZERO);
    carrots.AddFarmer();
    EXPECT_FLOAT_EQ(carrots.EarningsPerSecond.Value().ToFloat(), 4 / 3.0F);
    farm.Play(6.2);
    EXPECT_EQ(carrots.State->AccumulatedCrop.Value(), 3);
    carrots.CollectCrop();
    EXPECT_EQ(Coins(), 12);
    farm.Play(3);
    EXPECT_EQ(carrots.State->AccumulatedCrop.Value(), 1);
}

TEST_F(PlotManagerTest, VeryShortRoundsBecomeLongerAndPayMore) {
    auto& carrots = farm.Open(1);
    Player().DurableProductionTimeMultiplier.Set(0.035F / 3);
    EXPECT_FLOAT_EQ(carrots.IngredientReadyTime.Value(), 0.07F);
    EXPECT_FLOAT_EQ(carrots.profitWithoutRounding(1).ToFloat(), 8);
}

TEST_F(PlotManagerTest, EverythingThePlayerOwnsRaisesTheProfit) {
    auto& carrots = farm.Open(1);
    const auto profit = [&] { return carrots.CycleProfit.Value().ToDouble(); };
    EXPECT_DOUBLE_EQ(profit(), 4);
    carrots.AddToProduction(9); // also reaches the first milestone
    EXPECT_DOUBLE_EQ(profit(), 80);
    Game().CurrentLocation.PrestigePoints.Set(100); // 2 percent each
    EXPECT_DOUBLE_EQ(profit(), 240);
    Player().gemBonusMultiplier.Set(2);
    EXPECT_DOUBLE_EQ(profit(), 480);
    Game().CurrentLocation.RainTimer.Set(10);
    EXPECT_DOUBLE_EQ(profit(), 960);
    Player().CardDatas[0]->CardLevels.Set(CardLevel::Silver); // the bronze picture is complete
    EXPECT_DOUBLE_EQ(profit(), 1920);
    Player().DurableProfitPerSeedMultiplier.Set(2);
    EXPECT_DOUBLE_EQ(profit(), 3200);
    Player().CardDatas[0]->AddCardLevels(4); // completes two platinum pictures
    EXPECT_DOUBLE_EQ(profit(), 1600 * 801);
}

TEST_F(PlotManagerTest, UpgradesMultiplyEachOther) {
    auto& carrots = farm.Open(1);
    constexpr auto seeds = BoosterCurrency::currencySeeds;
    for (int i = 0; i < 2; ++i) {
        carrots.AddSeedUpgrade({"Carrots_1", 10, {BoosterType::profit, 3, seeds}});
        carrots.AddSeedUpgrade({"Carrots_2", 10, {BoosterType::cutPrice, 0.5F, seeds}});
    }
    EXPECT_EQ(carrots.CycleProfit.Value(), 36);
    EXPECT_EQ(carrots.StackPrice.Value(), 3); // 2.5, rounded
}

TEST_F(PlotManagerTest, ProgressIsFullAfterTheLastMilestone) {
    auto& carrots = farm.Open(1);
    float progress = -1;
    const auto bar = carrots.NextMileStoneObs().Subscribe([&](float share) { progress = share; });
    for (const auto& [stacks, share] : {std::pair{4.0F, 0.4F}, {10.0F, 0.0F}, {16.0F, 0.4F}, {25.0F, 1.0F}}) {
        carrots.State->ProductionAmount.Set(stacks);
        EXPECT_FLOAT_EQ(progress, share) << stacks;
    }
}

} // namespace Quorvel::Tillwick
