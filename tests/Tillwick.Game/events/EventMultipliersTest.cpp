/*
 * Checks how the rewards of bought shop items become the multipliers of an event farm. One
 * EventMultipliers is made before any purchase and one after three, and the second must also
 * follow a later change of a purchased amount.
 */
#include "Tillwick.Game/events/EventMultipliers.h"

#include "Kiln/TestEngine.h"
#include "Tillwick.Game/farm/EventState.h"

namespace Quorvel::Tillwick {

using EventMultipliersTest = Kiln::EngineTest;

TEST_F(EventMultipliersTest, PurchasesAddUp) {
    EventState farm(EventConfig::MAIN_CONFIG());
    // Without purchases the factors are 1 and the sun bonus, which is added, is 0, so none of them
    // changes anything.
    const EventMultipliers nothing(farm);
    EXPECT_EQ(nothing.EventProfitMultiplier.Value(), 1);
    EXPECT_EQ(nothing.EventProductionSpeedMultiplier.Value(), 1);
    EXPECT_EQ(nothing.EventAddToSunMultiplier.Value(), 0);

    const auto sell = [&](std::vector<Reward> rewards) {
        const auto item =
            std::make_shared<EventShopItemData>(EventShopItemData{.Rewards = std::move(rewards)});
        farm.Purchases.push_back(std::make_shared<EventShopPurchaseState>(item, 1));
    };
    sell({{RewardType::multiplyEventSun, 1, {}}, {RewardType::multiplyEventSun, 1, {}}});
    sell({{RewardType::multiplyEventSun, 2, {}}, {RewardType::multiplyEventProductionSpeed, 1, {}}});
    sell({{RewardType::multiplyEventProfits, 0.5, {}}});
    const EventMultipliers bought(farm);
    // The sun rewards add up across items and within one: 1 + 1 + 2 = 4.
    EXPECT_EQ(bought.EventAddToSunMultiplier.Value(), 4);
    // A speed reward of 1 makes the inverse 1 + 1 = 2, and the multiplier itself is 1 / 2 = 0.5.
    EXPECT_EQ(bought.EventProductionSpeedMultiplier.Value(), 0.5);
    EXPECT_EQ(bought.EventProductionSpeedMultiplierInverse.Value(), 2);
    // The last item sold holds the profit reward. Bought twice it gives 1 + 2 * 0.5 = 2, seen
    // through the existing object.
    farm.Purchases.back()->PurchasedAmount.Set(2);
    EXPECT_EQ(bought.EventProfitMultiplier.Value(), 2);
}

} // namespace Quorvel::Tillwick
