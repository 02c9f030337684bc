#include "Tillwick.Game/progression/goals/PlayerGoalsFactory.h"

#include "Kiln/base/Log.h"
#include "Tillwick.Game/boot/RunningGame.h"
#include "Tillwick.Game/cards/CardData.h"
#include "Tillwick.Game/farm/plots/FarmPlots.h"
#include "Tillwick.Game/farm/plots/PlotManager.h"
#include "Tillwick.Game/progression/goals/PlayerGoalParser.h"
#include "Tillwick.Game/save/PlayerData.h"

#include <gtest/gtest.h>

#include <set>

namespace Quorvel::Tillwick {

class PlayerGoalsFactoryTest : public testing::Test {
protected:
    std::shared_ptr<PlayerGoalState> Draw(const std::string& goal) const {
        return factory.CreateState({.id = goal, .Goal = PlayerGoalParser::ParseGoal(goal)});
    }

    const Kiln::LogSink log;
    RunningGame game;
    const PlayerGoalsFactory& factory = game.Get<PlayerGoalsFactory>();
    PlayerData& player = game.Get<PlayerData>();
};

TEST_F(PlayerGoalsFactoryTest, TargetsDependOnTheGoalAndThePlayersBalances) {
    player.Money.Set(1000000);
    const std::pair<const char*, int> cases[] = {
        {"levelUpX2", 2},
        {"currencyX7Xaction=Gain|type=Coin", 7},
        {"currencyX0.5Xaction=MultiplyGain|type=Coin", 500000},
        {"currencyX0.5Xaction=MultiplySpend|type=Seed", 3}, // the minimum for seeds
        {"currencyX0.5Xaction=MultiplySpend|type=Exp", 0},
        {"plantX3Xmax=4", 3},
        {"objectClickX3Xtype=Bird", 3},
    };
    for (const auto& [goal, target] : cases)
        EXPECT_EQ(Draw(goal)->TargetAmount, BigDouble(target)) << goal;

    std::set<int> targets;
    for (int i = 0; i < 100; ++i)
        targets.insert(Draw("objectClickX2Xtype=Sounds|max=6")->TargetAmount.ToInt());
    EXPECT_EQ(targets, (std::set{2, 4, 6})); // an even number of taps leaves the sounds as they were
}

TEST_F(PlayerGoalsFactoryTest, EachGoalNamesACropThatFitsIt) {
    EXPECT_EQ(Draw("plantX3")->CropName, "Carrots"); // nothing grows yet
    game.Get<FarmPlots>().FindPlot("Cows")->ActivateFarm();
    EXPECT_EQ(Draw("plantX3")->CropName, "Cows");
    for (const auto& card : player.CardDatas)
        card->CardLevels.Set(card->IngredientName == "Cows" || card->IngredientName == "Corn"
                                 ? CardLevel::Bronze
                                 : CardLevel::Locked);
    EXPECT_EQ(Draw("chooseCropX1")->CropName, "Corn");
    EXPECT_TRUE(Draw("unlockPlotX1")->Completed.Value());
    EXPECT_FALSE(Draw("unlockPlotX2")->Completed.Value());
}

} // namespace Quorvel::Tillwick
