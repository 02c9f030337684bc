/*
 * Builds a player with four tech tree nodes of level 2 and reads the sums that the multipliers
 * make of them. The values follow later changes of a node's level, and they apply to the main farm
 * only.
 */
#include "Tillwick.Game/farm/upgrades/TechTreeMultipliers.h"

#include "Kiln/TestEngine.h"
#include "Tillwick.Game/config/MainArguments.h"
#include "Tillwick.Game/save/PlayerData.h"

namespace Quorvel::Tillwick {

using TechTreeMultipliersTest = Kiln::EngineTest;

TEST_F(TechTreeMultipliersTest, NodesOfAKindAddUpOnTheMainFarm) {
    PlayerData player(0);
    for (const auto* modifier : {"GlobalProfitMultiplierX0.1", "GlobalProfitMultiplierX0.5",
                                 "AddToRainProfitMultiplierX1", "IncreasePlotIncomeX0.05X3"}) {
        const auto config = std::make_shared<TechTreeNodeConfig>(TechTreeNodeConfig{
            .ID = modifier, .Modifier = TechTreeNodeConfigParser::ParseModifier(modifier)});
        player.TechTreeNodeProgress.Set(modifier, std::make_shared<TechTreeNodeProgress>(config, 2));
    }
    MainArguments arguments;
    const TechTreeMultipliers farm(arguments, player);
    // Nodes of one kind are added, not multiplied: 1 + 2 * 0.1 + 2 * 0.5 = 2.2. At level 3 the
    // first node gives 0.3, hence 2.3 below.
    EXPECT_FLOAT_EQ(farm.GlobalProfitMultiplier.Value().ToFloat(), 2.2F);
    (*player.TechTreeNodeProgress.Find("GlobalProfitMultiplierX0.1"))->Level.Set(3);
    EXPECT_FLOAT_EQ(farm.GlobalProfitMultiplier.Value().ToFloat(), 2.3F);
    // Kinds that add something start from 0 instead of 1, so two levels of 1 give 2, and a kind
    // without a node gives 0.
    EXPECT_EQ(farm.AddToRainProfitMultiplier.Value(), 2);
    EXPECT_EQ(farm.AddToShoeBoxFromAdsChance.Value(), BigDouble::ZERO);
    // The modifier's last number selects the plot. Plot 3 gets 1 + 2 * 0.05, and plot 4 keeps its
    // factor of 1.
    EXPECT_FLOAT_EQ(farm.GetPlotIncomeMultiplier(3).Value().ToFloat(), 1.1F);
    EXPECT_EQ(farm.GetPlotIncomeMultiplier(4).Value(), 1);

    // With an event's id the same nodes count for nothing: factors are 1 and additions are 0.
    arguments.EventID = "Island";
    const TechTreeMultipliers island(arguments, player);
    EXPECT_EQ(island.GlobalProfitMultiplier.Value(), 1);
    EXPECT_EQ(island.AddToRainProfitMultiplier.Value(), BigDouble::ZERO);
    EXPECT_EQ(island.GetPlotIncomeMultiplier(3).Value(), 1);
}

} // namespace Quorvel::Tillwick
