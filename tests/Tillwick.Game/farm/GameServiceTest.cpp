#include "Tillwick.Game/farm/FarmTest.h"
#include "Tillwick.Game/shop/CardData.h"

namespace Quorvel::Tillwick {

class GameServiceTest : public FarmTest {
protected:
    void Save() { farm.saves->saveLoad.Save(Player(), "test"); }
    std::string Island() const { return farm.saves->events->front()->ID; }
};

TEST_F(GameServiceTest, FarmersAndFewestStacksAreKnownAfterALoadToo) {
    farm.Open(1).AddToProduction(6);
    EXPECT_EQ(Game().LowestPlanted.Value(), 1); // until all plots are unlocked
    farm.Open(2).AddToProduction(2);
    farm.Plot(2).AddFarmer();
    for (int i = 0; i < 2; ++i) {
        EXPECT_EQ(Game().LowestPlanted.Value(), 3);
        EXPECT_EQ(Game().FarmerCount.Value(), 1);
        EXPECT_FLOAT_EQ(Game().TotalEarningsPerSecond.Value().ToFloat(), 10);
        Save();
        farm.Restart();
    }
}

TEST_F(GameServiceTest, ACropThatIsGoneGivesItsPlaceToTheFirstOne) {
    farm.Open(1);
    Game().CurrentLocation.CurrentPlotNames.Replace(1, "Dragons");
    Save();
    farm.Restart();
    EXPECT_EQ(farm.Plot(2).Data->Name, "Cows");
    EXPECT_FALSE(farm.Plot(1).State->Locked.Value());
}

TEST_F(GameServiceTest, TheFirstOfTwoJourneysCountsAndTakesEverythingAlong) {
    SetCoins(100);
    Game().Funds.GainSunFunds(50);
    Game().ChangeLocation(Island());
    Game().ReloadMain("nowhere");
    farm.Play(3);
    EXPECT_EQ(Game().arguments.EventID, Island());
    EXPECT_EQ(Coins(), 0);
    EXPECT_EQ(Player().Money.Value(), 150);
}

TEST_F(GameServiceTest, WhatThePlayerOwnsDoesNotCountOnEventFarms) {
    Player().DurableProfitPerSeedMultiplier.Set(3);
    Player().gemBonusMultiplier.Set(5);
    Player().OfferTimer.Set(50);
    EXPECT_TRUE(Game().OfferOn.Value());
    Save();
    farm.Restart(Island());
    EXPECT_EQ(Game().CurrentDurableProfitPerSeedMultiplier.Value(), 1);
    EXPECT_EQ(Game().CurrentGemBonusMultiplier.Value(), 1);
    EXPECT_FALSE(Game().OfferOn.Value());
    EXPECT_EQ(Player().CardDatas[2]->CurrentCardLevel.Value(), CardLevel::Bronze); // goats are known there
    EXPECT_GT(Game().CurrentLocation.EventEndTime.Value(), 0);
    Game().Funds.GainFunds(7, CurrencyType::Coin, "Plot", "");
    EXPECT_EQ(Player().LifetimeEarnings.Value(), BigDouble::ZERO);
}

} // namespace Quorvel::Tillwick
