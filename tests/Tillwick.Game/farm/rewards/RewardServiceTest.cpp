#include "Tillwick.Game/farm/rewards/RewardService.h"

#include "Kiln/base/Random.h"
#include "Tillwick.Game/cards/CardData.h"
#include "Tillwick.Game/farm/FarmTest.h"
#include "Tillwick.Game/save/GameFeatures.h"

namespace Quorvel::Tillwick {

class RewardServiceTest : public FarmTest {
protected:
    RewardGiven Grant(const char* reward, IncomeType from = IncomeType::Gift) const {
        return Give(Reward::parseReward(reward), from);
    }
    double Worth(const char* reward, IncomeType from) const {
        const auto amount = farm.Get<RewardService>().RewardAmount(Reward::parseReward(reward), from);
        return amount.Value().ToDouble();
    }
};

TEST_F(RewardServiceTest, ReportsWhatEachRewardHasChanged) {
    std::vector<std::string> told;
    const auto income = Game().Funds.Income.Subscribe(
        [&](const FundsGained& gain) { told.push_back(gain.incomeType + "/" + gain.incomeDetail); });
    const auto given = Grant("addToCoinsX500", IncomeType::Plot);
    EXPECT_EQ(given.Currency, CurrencyType::Coin);
    EXPECT_EQ(*given.After - *given.Before, 500);
    EXPECT_EQ(told, std::vector<std::string>{"Plot/not specified"});
    EXPECT_THROW(Give({}), Kiln::Error);
}

TEST_F(RewardServiceTest, LastingBoostersAddUpOrReplaceEachOther) {
    for (int i = 0; i < 2; ++i) {
        Grant("multiplyGlobalX3");
        Grant("multiplySunX4");
        Grant("upgradeSiloX1");
        Grant("addToDaysX1");
    }
    EXPECT_EQ(Player().gemBonusMultiplier.Value(), 6);
    EXPECT_EQ(Player().DurableSunBonusMultiplier.Value(), 4);
    EXPECT_EQ(Player().PurchasedSiloLevel.Value(), 2);
    EXPECT_EQ(Game().CurrentLocation.WaitingHours.Value(), 48); // they wait for a farmer
    Grant("unlockX1Xsilo");
    EXPECT_TRUE(Player().Features->Silo.Value());

    const auto today = farm.saves->timeService.NowUTC().Date();
    Grant("dailyGemsX30");
    Grant("dailyGemsX30");
    EXPECT_EQ(Player().GemSubscriptionEndTime.Value(), today + Kiln::TimeSpan::FromDays(59));
}

TEST_F(RewardServiceTest, AmountsDependOnWhatThePlayerHas) {
    SetCoins(10000);
    EXPECT_EQ(Worth("multiplyCoinsX2", IncomeType::Plot), 10000);
    EXPECT_EQ(Worth("multiplyCoinsX2", IncomeType::Iap), 150000000);
    Game().CurrentLocation.PrestigePoints.Set(10);
    EXPECT_EQ(Worth("multiplySeedsX1.5", IncomeType::Gift), 5);
    EXPECT_EQ(Worth("claimSeedsX0.5X1000", IncomeType::Gift), 1000);
    farm.Open(2);
    EXPECT_EQ(Worth("openPlotsNextX3", IncomeType::Gift), 1);
    EXPECT_EQ(Worth("openPlotsFromStartX1", IncomeType::Gift), 1);
    farm.Open(1);
    EXPECT_EQ(Worth("openPlotsFromStartX1", IncomeType::Gift), 0);
}

TEST_F(RewardServiceTest, OpensPlotsWithCropsThatThePlayerKnows) {
    farm.Open(1);
    Grant("openPlotsFromStartX1");
    EXPECT_TRUE(farm.Plot(2).State->Locked.Value());
    Save();
    for (int seed = 0; seed < 10; ++seed) { // because the crop is drawn at random
        farm.Restart();
        Kiln::Random::Shared() = Kiln::Random(seed);
        Grant("openPlotsNextX3");
        EXPECT_EQ(farm.Plot(2).Data->Name, "Cows") << seed;
        EXPECT_EQ(Game().Plots.UnlockedPlots.Size(), 2U);
    }
}

TEST_F(RewardServiceTest, ARewardMayGiveACardSeveralLevelsAndLeavesItsPieces) {
    auto& carrots = *Player().CardDatas[0];
    carrots.CardLevels.Set(CardLevel::Gold);
    carrots.UnlockedPieces.Add(8);
    farm.Get<RewardService>().GiveReward({.Reward = {RewardType::levelsToCrop, 3, {}},
                                          .IncomeType = IncomeType::LevelUp,
                                          .CropName = "Carrots"});
    EXPECT_EQ(carrots.CardLevels.Value(), CardLevel::Platinum);
    EXPECT_EQ(carrots.PlatinumLevels.Value(), 2);
    EXPECT_EQ(carrots.UnlockedPieces.Items(), std::vector{8}); // collected before
}

} // namespace Quorvel::Tillwick
