/*
 * Checks how the silo turns time away into coins and how those coins reach the player. What is
 * saved is a number of seconds, capped by the level's capacity, and the coins are worked out from
 * it at the farm's present income. Collecting runs in a fixed order that two tests pin down from
 * both sides: announce, empty, then pay. The other tests cover the level table and the conditions
 * for looking full or buying a level.
 */
#include "Tillwick.Game/farm/silo/SiloManager.h"
#include "Tillwick.Game/farm/FarmTest.h"
#include "Tillwick.Game/farm/season/Prestige.h"

namespace Quorvel::Tillwick {

// The table ends with level 4. Carrots bring 4 coins in 3 seconds, and the silo doubles them.
class SiloManagerTest : public FarmTest {
protected:
    SiloManager& Silo() const { return farm.Get<SiloManager>(); }
    void Own(int level) const { Player().PurchasedSiloLevel.Set(level); }
    static constexpr double perSecond = 4.0 / 3 * 2;
};

// Past level 4 the last two numbers grow by 50 a level. Level 7 is three steps on, so 20 + 3 * 50
// = 170 and 60 + 3 * 50 = 210.
TEST_F(SiloManagerTest, LevelsGoOnBeyondTheTable) {
    const struct {
        int owned;
        SiloUpgradeItem now, next;
    } cases[] = {
        {0, {}, {2, 1, 10, 40}},
        {1, {2, 1, 10, 40}, {2, 1, 10, 40}}, // from a reward, before the silo appeared
        {2, {2, 1, 10, 40}, {3, 1, 15, 50}},
        {4, {4, 2, 20, 60}, {5, 2, 70, 110}},
        {7, {7, 2, 170, 210}, {8, 2, 220, 260}},
    };
    for (const auto& [owned, now, next] : cases) {
        Own(owned);
        EXPECT_EQ(Silo().CurrentUpgradeItem.Value(), now) << owned;
        EXPECT_EQ(Silo().NextUpgradeItem.Value(), next) << owned;
    }
}

// Level 2 holds 40 minutes, or 2400 seconds. Two absences of 900 and 300 seconds add up to half of
// that, and the eight hours that follow can only fill the rest.
TEST_F(SiloManagerTest, KeepsWhatTheFarmEarnsUpToItsCapacity) {
    farm.Open(1).AddFarmer();
    Own(2);
    farm.Leave(900);
    farm.Leave(300);
    EXPECT_NEAR(Silo().AccumulatedTimePercent.Value(), 0.5, 0.01);
    EXPECT_NEAR(Silo().AccumulatedMoney.Value().ToDouble(), 1200 * perSecond, 1);
    farm.Leave(28800);
    EXPECT_EQ(Silo().AccumulatedTimePercent.Value(), 1);
    EXPECT_NEAR(Silo().AccumulatedMoney.Value().ToDouble(), 2400 * perSecond, 1);

    farm.Plot(1).AddToProduction(1); // the silo's coins are worth what the farm earns now
    EXPECT_NEAR(Silo().AccumulatedMoney.Value().ToDouble(), 2400 * perSecond * 2, 1);
}

// After a harvest, for example. The time counts again once there is a farmer.
TEST_F(SiloManagerTest, LooksEmptyWithoutAFarmer) {
    farm.Open(1);
    Own(2);
    // This level and these gems are enough to buy silo level 3, so only the height of the coins
    // decides whether the silo calls for it.
    Player().Level.Set(3);
    Player().Gems.Set(100);
    farm.Leave(28800);
    const auto height = Silo().HeightOfCoins().ToProperty();
    const auto callsForUpgrade = Silo().CallsForUpgrade().ToProperty();
    EXPECT_EQ(height.Value(), 0);
    EXPECT_TRUE(callsForUpgrade.Value());
    farm.Plot(1).AddFarmer();
    EXPECT_EQ(height.Value(), 1);
    EXPECT_FALSE(callsForUpgrade.Value());
}

TEST_F(SiloManagerTest, IsEmptiedByHandByAnAdAndBeforeAHarvest) {
    farm.Open(1).AddFarmer();
    Own(2);
    // Starts each way of collecting from the same state, 300 seconds and no coins, so that the
    // returned balance is just what the silo paid: 300 * 8 / 3 = 800, or 1600 after an ad.
    const auto collects = [&](const std::function<void()>& collect) {
        Player().AccumulatedTimeInSilo.Set(300);
        SetCoins(0);
        collect();
        EXPECT_EQ(Player().AccumulatedTimeInSilo.Value(), 0);
        return Coins();
    };
    EXPECT_NEAR(collects([&] { Silo().CollectSilo(1); }), 300 * perSecond, 1);
    EXPECT_NEAR(collects([&] { farm.ads.earned.Publish(AdPlacement::silo); }), 300 * perSecond * 2, 1);
    EXPECT_NEAR(collects([&] { farm.Get<Prestige>().DoPrestige(); }), 300 * perSecond, 1);
    Silo().CollectSilo(1);
    EXPECT_NEAR(Coins(), 300 * perSecond, 1); // the silo is empty now
}

TEST_F(SiloManagerTest, IsEmptiedBeforeItsCoinsArePaid) {
    farm.Open(1).AddFarmer();
    Own(2);
    Player().AccumulatedTimeInSilo.Set(300);
    // Stays at -1 if no reward is given at all, which would fail the test too.
    float whenPaid = -1;
    const auto watch = farm.Get<RewardService>().RewardGiven.Subscribe(
        [&](const auto&) { whenPaid = Player().AccumulatedTimeInSilo.Value(); });
    Silo().CollectSilo(1);
    EXPECT_EQ(whenPaid, 0);
}

// Collecting closes the silo's menu, which must still show the collected coins.
TEST_F(SiloManagerTest, AnnouncesTheCollectionBeforeTheSiloIsEmpty) {
    farm.Open(1).AddFarmer();
    Own(2);
    Player().AccumulatedTimeInSilo.Set(300);
    BigDouble whenTold;
    // At this moment the time must still be 300 seconds, since the money is computed from it and
    // would read 0 afterwards.
    const auto watch = Silo().Collected.Subscribe([&](float) { whenTold = Silo().AccumulatedMoney.Value(); });
    Silo().CollectSilo(1);
    EXPECT_NEAR(whenTold.ToDouble(), 300 * perSecond, 1);
}

// Level 3 costs 15 gems. A player of level 2 is refused despite 100 gems, 14 gems are too few, and
// 18 leave 3.
TEST_F(SiloManagerTest, ALevelCostsGemsAndNeedsAPlayerOfThatLevel) {
    const auto levelAfterBuying = [&](int playerLevel, int gems) {
        Own(2);
        Player().Level.Set(playerLevel);
        Player().Gems.Set(gems);
        Silo().BuySiloLevel();
        return Player().PurchasedSiloLevel.Value();
    };
    EXPECT_EQ(levelAfterBuying(2, 100), 2);
    EXPECT_EQ(levelAfterBuying(3, 14), 2);
    EXPECT_EQ(levelAfterBuying(3, 18), 3);
    EXPECT_EQ(Player().Gems.Value(), 3);
}

} // namespace Quorvel::Tillwick
