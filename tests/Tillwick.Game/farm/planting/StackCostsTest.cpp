#include "Tillwick.Game/farm/planting/StackCosts.h"

#include <gtest/gtest.h>

namespace Quorvel::Tillwick {

class StackCostsTest : public testing::Test {
protected:
    StackCostsTest() {
        economy.IngredientInitialPrice = 10;
        economy.IngredientPriceMultiplier = 1.15F;
        economy.Milestones.Levels = {{10, {}}, {25, {}}};
    }
    // Adds up the prices of single stacks.
    BigDouble Price(float amount, float stacks) const {
        BigDouble sum;
        for (float i = 0; i < stacks; ++i)
            sum += costs.GetUpgradeCost(amount + i, 1);
        return sum.RoundSmall();
    }

    PlotEconomyData economy;
    StackCosts costs{economy};
};

TEST_F(StackCostsTest, MaxOffersAllStacksThatTheMoneyPaysFor) {
    for (const float growth : {1.0F, 1.0001F, 1.15F, 3.0F})
        for (const float amount : {1.0F, 30.0F})
            for (const BigDouble money : {0.0, 9.9, 10.0, 21.5, 57.0, 1234.5, 98765.4, 1e7}) {
                economy.IngredientPriceMultiplier = growth;
                const auto offer = costs.GetUpgradeMax(amount, money, 1);
                if (offer.stacks > 20000) continue; // too many prices to add up
                EXPECT_TRUE(offer.stacks == 1 || Price(amount, offer.stacks) <= money)
                    << growth << " " << money;
                EXPECT_TRUE(Price(amount, offer.stacks + 1) > money) << growth << " " << money;
            }
    EXPECT_GT(costs.GetUpgradeMax(1, BigDouble::create(1, 300), 1).stacks, 600);
}

TEST_F(StackCostsTest, OffersStacksUpToTheNextTenOrMilestone) {
    EXPECT_EQ(costs.GetUpgradeTen(23, 1).stacks, 7);
    EXPECT_EQ(costs.GetUpgradeTen(30, 1).stacks, 10);
    EXPECT_EQ(costs.GetUpgradeTen(1, 1).cost.RoundSmall(), Price(1, 9));
    EXPECT_EQ(costs.GetUpgradeMilestone(3, 1).stacks, 7);
    EXPECT_EQ(costs.GetUpgradeMilestone(10, 1).stacks, 15);
    EXPECT_EQ(costs.GetUpgradeMilestone(9.5F, 1).stacks, 1);
    EXPECT_EQ(costs.GetUpgradeMilestone(25, 1).stacks, 1); // all milestones are reached
    EXPECT_EQ(costs.GetUpgradeMilestone(25, 0.5F).cost, costs.GetUpgradeCost(25, 1) * 0.5);
}

} // namespace Quorvel::Tillwick
