#include "Tillwick.Game/farm/crops/Milestones.h"

#include "Kiln/base/Error.h"

#include <gtest/gtest.h>

namespace Quorvel::Tillwick {

TEST(MilestonesTest, EachColumnIsASetOfMilestones) {
    const auto sets = Milestones::parse({{"Stacks", "1", "2", "3"}, {"10", "", "cutTimeX0.5", ""}});
    ASSERT_EQ(sets.Size(), 3U);
    EXPECT_TRUE(sets.Find("1")->Levels.empty());
    EXPECT_EQ(
        sets.Find("2")->Levels,
        (std::vector<MilestoneLevel>{{10, {BoosterType::cutTime, 0.5F, BoosterCurrency::currencyCash}}}));
    EXPECT_THROW(sets.Find("1")->NextMilestone(1), Kiln::Error);

    EXPECT_THROW(Milestones::parse({{"Stacks", "1", "1"}}), Kiln::Error);
    EXPECT_THROW(Milestones::parse({{"Stacks", "1"}, {"ten", "profitX2"}}), Kiln::Error);
    EXPECT_THROW(Milestones::parse({{"Stacks", "1"}, {"10", "", "profitX2"}}), Kiln::Error);
    EXPECT_THROW(Milestones::parse({{"Stacks", "1"}, {"10", "profit"}}), Kiln::Error);
}

TEST(MilestonesTest, MultipliersAndLevelsFollowTheStacks) {
    const auto sets =
        Milestones::parse({{"Stacks", "1"}, {"10", "profitX2"}, {"25", "profitX3"}, {"50", "cutTimeX0.5"}});
    const auto& set = *sets.Find("1");
    const struct {
        float stacks, profit, time, next, previous;
    } cases[] = {{0, 1, 1, 10, 0},   {9, 1, 1, 10, 0},      {10, 2, 1, 25, 10},
                 {30, 6, 1, 50, 25}, {50, 6, 0.5F, 10, 50}, {60, 6, 0.5F, 10, 50}};
    for (const auto& [stacks, profit, time, next, previous] : cases) {
        SCOPED_TRACE(stacks);
        EXPECT_EQ(set.CurrentMilestoneProfitMultiplier(stacks), profit);
        EXPECT_EQ(set.CurrentMilestoneTimeMultiplier(stacks), time);
        EXPECT_EQ(set.NextMilestone(stacks), next);
        EXPECT_EQ(set.PreviousMilestone(stacks), previous);
    }
    const auto between = set.MilestonesBetween(10, 50);
    ASSERT_EQ(between.size(), 2U);
    EXPECT_EQ(between.back().Level, 25);
}

} // namespace Quorvel::Tillwick
