#include "Tillwick.Game/farm/money/Funds.h"

#include "Tillwick.Game/config/MainArguments.h"
#include "Tillwick.Game/farm/EventState.h"
#include "Tillwick.Game/save/PlayerData.h"

#include "Kiln/TestEngine.h"

namespace Quorvel::Tillwick {

class FundsTest : public Kiln::EngineTest {
protected:
    bool Spend(BigDouble price, CurrencyType c) { return funds.SpendFunds(price, c, "Shop", "hat"); }

    PlayerData player{0};
    EventState farm{std::make_shared<EventConfig>(MainArguments::DEFAULT_ID, MainArguments::DEFAULT_ID,
                                                  Kiln::DateTime(), 1, 1, 6)};
    Funds funds{player, farm};
    std::vector<std::string> notices;
    Kiln::Subscription income = funds.Income.Subscribe([this](const FundsGained& gain) {
        notices.push_back("+" + gain.funds.ToString() + gain.incomeType);
    });
    Kiln::Subscription spending = funds.Spend.Subscribe([this](const FundsSpent& spent) {
        notices.push_back("-" + spent.price.ToString() + spent.spendDetail);
    });
};

TEST_F(FundsTest, EachCurrencyIsPaidFromItsOwnBalance) {
    farm.Money.Set(1000);
    for (const auto c : {CurrencyType::Seed, CurrencyType::Gem, CurrencyType::ResearchToken}) {
        EXPECT_FALSE(Spend(5, c));
        funds.ChangeCurrencyBalance(5, c);
        EXPECT_TRUE(Spend(5, c));
    }
    for (const auto& balance : {farm.PrestigePoints, player.Gems, player.ResearchTokens})
        EXPECT_EQ(balance.Value(), BigDouble::ZERO);
    for (const auto c : {CurrencyType::Any, CurrencyType::None, CurrencyType::Gacha, CurrencyType::Exp})
        EXPECT_FALSE(Spend(5, c));
    EXPECT_EQ(farm.Money.Value(), 1000);
    EXPECT_EQ(notices, (std::vector<std::string>{"-5hat", "-5hat", "-5hat"}));
}

TEST_F(FundsTest, AGainCorrectsLifetimeEarningsThatWereTooLow) {
    farm.Money.Set(100);
    player.LifetimeEarnings.Set(80);
    funds.GainFunds(5, CurrencyType::Coin, "Plot", "");
    EXPECT_EQ(player.LifetimeEarnings.Value(), 105);
    EXPECT_EQ(farm.Money.Value(), 105);
    EXPECT_EQ(farm.GenerationLifeTimeEarnings.Value(), 5);
    player.Gems.Set(10);
    funds.GainFunds(2.5, CurrencyType::Gem, "Gift", "");
    EXPECT_EQ(player.Gems.Value(), 13); // gems are always whole
    EXPECT_EQ(notices, (std::vector<std::string>{"+5Plot", "+2.5Gift"}));
    player.Gems.Set(7.5); // as an old save may have it
    EXPECT_TRUE(Spend(8, CurrencyType::Gem));
    EXPECT_EQ(player.Gems.Value(), BigDouble::ZERO);
}

TEST_F(FundsTest, SpendingLeavesNoRoundingErrors) {
    for (const auto c : {CurrencyType::Seed, CurrencyType::Gem, CurrencyType::ResearchToken}) {
        funds.ChangeCurrencyBalance(100, c);
        EXPECT_TRUE(Spend(90, c)); // 100 - 90 is 9.999999999999998 as a BigDouble
        EXPECT_TRUE(Spend(10, c));
    }
    for (const auto& balance : {farm.PrestigePoints, player.Gems, player.ResearchTokens})
        EXPECT_EQ(balance.Value(), BigDouble::ZERO);
    funds.ChangeCurrencyBalance(13.5, CurrencyType::Seed);
    EXPECT_EQ(farm.PrestigePoints.Value(), 13.5);
}

TEST_F(FundsTest, GainsBelowOneAddUp) {
    for (int i = 0; i < 2; ++i)
        funds.GainFunds(0.5, CurrencyType::Coin, "Plot", "");
    EXPECT_EQ(farm.GenerationLifeTimeEarnings.Value(), 1);
}

} // namespace Quorvel::Tillwick
