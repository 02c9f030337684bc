#include "Tillwick.Game/progression/goals/PlayerGoalProgresses.h"

#include "Tillwick.Game/farm/FarmTest.h"
#include "Tillwick.Game/farm/weather/Weather.h"
#include "Tillwick.Game/progression/goals/PlayerGoalParser.h"
#include "Tillwick.Game/ui/UIManager.h"

#include <functional>

namespace Quorvel::Tillwick {

class PlayerGoalProgressesTest : public FarmTest {
protected:
    std::shared_ptr<PlayerGoalState> Bind(const char* goal, int target = 1000, const char* crop = "Carrots") {
        const auto state =
            std::make_shared<PlayerGoalState>(goal, BigDouble::ZERO, target, 0.0F, false, false, 0, crop);
        progresses.BindGoalProgress(
            state, progresses.PlayerGoalProgress(*state, *PlayerGoalParser::ParseGoal(goal)));
        return state;
    }
    void Spend(int price, CurrencyType currency, const char* type, const char* detail) const {
        Game().Funds.Spend.Publish({currency, price, detail, type});
    }

    const PlayerGoalProgresses progresses{Game(), farm.Get<RewardService>(), farm.ads, farm.Get<Weather>()};
};

TEST_F(PlayerGoalProgressesTest, EachKindOfGoalCountsItsOwnSteps) {
    auto& location = Game().CurrentLocation;
    const auto click = [&](const char* name) {
        return [&, name] { Game().UI->ObjectClicks.SetAndNotify(name); };
    };
    farm.Open(1);
    farm.Frame(2);
    const auto upgrade = std::make_shared<UpgradeItem>("player_1", 1, Booster());
    const std::tuple<const char*, std::function<void()>, double> cases[] = {
        {"prestigeX3", [&] { location.HarvestsDone.Set(location.HarvestsDone.Value() + 1); }, 1},
        {"levelUpX3", [&] { Player().Level.Set(Player().Level.Value() + 1); }, 1},
        {"currencyX9Xtype=Coin", [&] { Give({RewardType::addToCoins, 30}); }, 30},
        {"currencyX9Xtype=Coin|source=Goal", [&] { Give({RewardType::addToCoins, 30}); }, 0},
        {"currencyX9Xtype=Gem", [&] { Give({RewardType::addToCoins, 30}); }, 0},
        {"currencyX9Xaction=Spend|type=Coin", [&] { Spend(7, CurrencyType::Coin, "", ""); }, 7},
        {"plantX9", [&] { farm.Plot(1).AddToProduction(3); }, 3},
        {"objectClickX9Xtype=Outhouse", click("OuthouseGold"), 1},
        {"objectClickX9Xtype=Outhouse", click("Doghouse"), 0},
        {"objectClickX9Xtype=Music", [&] { Player().MusicOn.Set(!Player().MusicOn.Value()); }, 1},
        {"upgradeX9Xtype=Coin", [&] { location.CashUpgradeItems.Add(upgrade); }, 1},
        {"upgradeX9Xtype=Seed", [&] { location.CashUpgradeItems.Add(upgrade); }, 0},
        {"participateInEventX1", [&] { location.HasParticipated.Set(true); }, 1},
        // Unlocking comes last, as the farm has only two plots.
        {"unlockSpecificPlotX1X1", [&] { farm.Frame(2); }, 0}, // already unlocked
    };
    for (const auto& [goal, act, steps] : cases) {
        const auto state = Bind(goal);
        farm.Frame();
        act();
        EXPECT_EQ(state->CurrentAmount.Value().ToDouble(), steps) << goal;
    }
    const std::pair<const char*, double> unlocking[] = {{"unlockPlotX9", 1},
                                                        {"unlockSpecificPlotX1X2", 1},
                                                        {"unlockSpecificPlotX1X1", 0},
                                                        {"chooseCropX1", 0}};
    std::vector<std::shared_ptr<PlayerGoalState>> states;
    for (const auto& [goal, steps] : unlocking)
        states.push_back(Bind(goal));
    farm.Frame();
    farm.Open(2);
    for (std::size_t i = 0; i < states.size(); ++i)
        EXPECT_EQ(states[i]->CurrentAmount.Value().ToDouble(), unlocking[i].second) << unlocking[i].first;
    EXPECT_THROW(Bind("giftX1"), Kiln::InvalidOperationError);
}

TEST_F(PlayerGoalProgressesTest, ABedUnlockedAgainAfterAHarvestDoesNotCount) {
    const auto state = Bind("unlockPlotX2");
    farm.Frame();
    farm.Open(1);
    EXPECT_EQ(state->CurrentAmount.Value(), 1);
    Game().Plots.UnlockedPlots.Clear();
    farm.Plot(1).State->DoPrestige();
    farm.Open(1);
    EXPECT_EQ(state->CurrentAmount.Value(), 1);
    farm.Open(2);
    EXPECT_EQ(state->CurrentAmount.Value(), 2);
}

TEST_F(PlayerGoalProgressesTest, ProgressStopsAfterTheStepThatReachesTheTarget) {
    const auto state = Bind("currencyX9Xtype=Coin", 40);
    for (int i = 0; i < 3; ++i)
        Give({RewardType::addToCoins, 30});
    EXPECT_EQ(state->CurrentAmount.Value(), 60);
}

TEST_F(PlayerGoalProgressesTest, AGemPurchaseCountsOnce) {
    const auto state = Bind("upgradeX9Xtype=Gem");
    Spend(60, CurrencyType::Gem, "GemShopPurchase", "gacha");
    for (int i = 0; i < 3; ++i) // the boxes in the purchase
        Give({RewardType::addToShoeboxes, 1}, IncomeType::GemShopPurchase);
    Spend(7, CurrencyType::Coin, "StorePurchase", "");
    EXPECT_EQ(state->CurrentAmount.Value(), 1);
}

TEST_F(PlayerGoalProgressesTest, AnAdForTheSunCountsOnlyAfterTheSunHasSet) {
    const auto any = Bind("watchAdX9");
    const auto bird = Bind("watchAdX9Xplacement=bird");
    farm.ads.earned.Publish(AdPlacement::cloud);
    farm.Frame(4);
    EXPECT_EQ(any->CurrentAmount.Value(), 1);
    EXPECT_EQ(bird->CurrentAmount.Value(), 0);

    farm.ads.earned.Publish(AdPlacement::sun);
    farm.Frame(10);
    EXPECT_EQ(any->CurrentAmount.Value(), 1);
    Player().SunTimer.Set(0);
    farm.Frame();
    EXPECT_EQ(any->CurrentAmount.Value(), 2);
}

} // namespace Quorvel::Tillwick
