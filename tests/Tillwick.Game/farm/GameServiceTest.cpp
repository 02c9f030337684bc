#include "Tillwick.Game/cards/CardData.h"
#include "Tillwick.Game/farm/FarmTest.h"
#include "Tillwick.Game/farm/FarmTimers.h"
#include "Tillwick.Game/farm/upgrades/DurableMultipliers.h"

namespace Quorvel::Tillwick {

using GameServiceTest = FarmTest;

TEST_F(GameServiceTest, TheFirstOfTwoFarmChangesWinsAndLosesNoCoins) {
    SetCoins(100);
    Game().Funds.GainSunFunds(50);
    Game().ChangeLocation(Island());
    Game().ReloadMain("nowhere");
    farm.Play(3);
    EXPECT_EQ(Game().arguments.EventID, Island());
    EXPECT_EQ(Coins(), 0);
    EXPECT_EQ(Player().Money.Value(), 150);
}

TEST_F(GameServiceTest, CoinsGainedWhileTheCloudsCloseAreKept) {
    Game().ReloadMain();
    farm.Frame(2);
    SetCoins(70);
    farm.Play(3);
    EXPECT_FALSE(Game().ReloadingMain);
    EXPECT_EQ(Coins(), 70);
}

TEST_F(GameServiceTest, BonusesOfTheMainFarmDoNotCountOnEventFarms) {
    Player().DurableProfitPerSeedMultiplier.Set(3);
    Player().gemBonusMultiplier.Set(5);
    Player().CardDatas[0]->CardLevels.Set(CardLevel::Platinum);
    Player().OfferTimer.Set(50);
    EXPECT_TRUE(farm.Get<FarmTimers>().OfferOn.Value());
    Save();
    farm.Restart(Island());
    EXPECT_EQ(farm.Get<DurableMultipliers>().CurrentDurableProfitPerSeedMultiplier.Value(), 1);
    EXPECT_EQ(farm.Get<DurableMultipliers>().CurrentGemBonusMultiplier.Value(), 1);
    EXPECT_FALSE(farm.Get<FarmTimers>().OfferOn.Value());
    EXPECT_EQ(farm.Plot(1).CycleProfit.Value(), 1);
    EXPECT_EQ(Player().CardDatas[2]->CurrentCardLevel.Value(), CardLevel::Bronze); // goats are unlocked there
    EXPECT_GT(Game().CurrentLocation.EventEndTime.Value(), 0);
    Game().Funds.GainFunds(7, CurrencyType::Coin, "Plot", "");
    EXPECT_EQ(Player().LifetimeEarnings.Value(), BigDouble::ZERO);
}

} // namespace Quorvel::Tillwick
