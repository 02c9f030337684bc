#include "Tillwick.Game/farm/plots/PlotState.h"

#include "Kiln/base/Error.h"

#include <gtest/gtest.h>

namespace Quorvel::Tillwick {

void ExpectNew(const PlotState& state) {
    EXPECT_FALSE(state.Farming.Value());
    EXPECT_EQ(state.FarmingStarted.Value().Ticks(), 0);
    EXPECT_EQ(state.FarmTimer.Value(), 0);
    EXPECT_EQ(state.AccumulatedCrop.Value(), 0);
    EXPECT_EQ(state.ProductionAmount.Value(), 1);
    EXPECT_TRUE(state.Locked.Value());
    EXPECT_FALSE(state.Farmer.Value());
    EXPECT_EQ(state.SeedUpgradeProfitMultiplier.Value(), 1);
    EXPECT_EQ(state.PriceMultiplier.Value(), 1);
    EXPECT_FALSE(state.RipenedInRain.Value());
    EXPECT_FALSE(state.TimeSkipMarked.Value());
}

TEST(PlotStateTest, ReadsSavedPlotsInOrder) {
    const auto json = Kiln::Json::ParseSave(
        R"({"Pigs":{"Farming":true,"FarmingStarted":"05/03/2024 14:07:09","FarmTimer":2.5,)"
        R"("AccumulatedCrop":40,"ProductionAmount":20,"Locked":false,"Farmer":true,)"
        R"("SeedUpgradeProfitMultiplier":9,"PriceMultiplier":0.5,"RipenedInRain":true,)"
        R"("TimeSkipMarked":true},"Carrots":{}})");
    const auto states = PlotState::JSONToPlotStates(json);
    ASSERT_EQ(states.Size(), 2U);
    EXPECT_EQ(states.begin()->first, "Pigs");
    ExpectNew(**states.Find("Carrots"));

    const auto& pigs = **states.Find("Pigs");
    EXPECT_TRUE(pigs.Farming.Value());
    EXPECT_EQ(pigs.FarmingStarted.Value().ToString(), "05/03/2024 14:07:09");
    EXPECT_EQ(pigs.FarmingStarted.Value().Kind(), Kiln::DateTimeKind::Utc);
    EXPECT_EQ(pigs.FarmTimer.Value(), 2.5F);
    EXPECT_EQ(pigs.AccumulatedCrop.Value(), 40);
    EXPECT_EQ(pigs.ProductionAmount.Value(), 20);
    EXPECT_FALSE(pigs.Locked.Value());
    EXPECT_TRUE(pigs.Farmer.Value());
    EXPECT_EQ(pigs.SeedUpgradeProfitMultiplier.Value(), 9);
    EXPECT_EQ(pigs.PriceMultiplier.Value(), 0.5F);
    EXPECT_TRUE(pigs.RipenedInRain.Value());
    EXPECT_TRUE(pigs.TimeSkipMarked.Value());
}

TEST(PlotStateTest, InvalidValuesDoNotAffectTheOthers) {
    const auto state = PlotState::JSONToPlotState(Kiln::Json::ParseSave(
        R"({"FarmingStarted":"yesterday","AccumulatedCrop":"many","ProductionAmount":20,"Locked":false})"));
    EXPECT_EQ(state->FarmingStarted.Value().Ticks(), 0);
    EXPECT_EQ(state->AccumulatedCrop.Value(), 0);
    EXPECT_EQ(state->ProductionAmount.Value(), 20);
    EXPECT_FALSE(state->Locked.Value());
    EXPECT_THROW(PlotState::JSONToPlotStates(Kiln::Json::ParseSave("[]")), Kiln::Error);
}

TEST(PlotStateTest, PrestigeResetsThePlotAndNotifiesSubscribers) {
    const auto state = PlotState::JSONToPlotState(Kiln::Json::ParseSave(
        R"({"Farming":true,"FarmingStarted":"05/03/2024 14:07:09","FarmTimer":2.5,"AccumulatedCrop":40,)"
        R"("ProductionAmount":20,"Locked":false,"Farmer":true,"SeedUpgradeProfitMultiplier":9,)"
        R"("PriceMultiplier":0.5,"RipenedInRain":true,"TimeSkipMarked":true})"));
    bool locked = false;
    const auto watching = state->Locked.Subscribe([&](bool value) { locked = value; });
    state->DoPrestige();
    EXPECT_TRUE(locked);
    ExpectNew(*state);
}

} // namespace Quorvel::Tillwick
