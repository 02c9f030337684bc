#include "Tillwick.Game/progression/goals/PlayerGoals.h"

#include "Kiln/base/Log.h"
#include "Kiln/controls/Button.h"
#include "Tillwick.Game/ads/IRewardedAdLauncher.h"
#include "Tillwick.Game/boot/RunningGame.h"
#include "Tillwick.Game/config/GameSettings.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/ui/UIManager.h"
#include "Tillwick.Max/LocalAdNetwork.h"

#include <gtest/gtest.h>

#include <set>

namespace Quorvel::Tillwick {

class PlayerGoalsTest : public testing::Test {
protected:
    void Begin() const { player.PlayerGoalMenuState.Set("dailyGoals"); }
    PlayerGoals::Item GoalOf(int slot) const {
        for (const auto& goal : goals.CurrentGoals)
            if (goal->Data->Slot == slot) return goal;
        return nullptr;
    }
    PlayerGoals::Item Reach(int slot) const {
        const auto goal = GoalOf(slot);
        goal->State->CurrentAmount.Set(goal->State->TargetAmount);
        return goal;
    }
    // Draws a hundred goals for a slot. Returns their ids.
    std::multiset<std::string> Draw(int slot) const {
        std::multiset<std::string> ids;
        for (int i = 0; i < 100; ++i) {
            const auto before = GoalOf(slot);
            goals.ReplaceGoal(before);
            EXPECT_NE(GoalOf(slot)->Data->id, before->Data->id);
            ids.insert(GoalOf(slot)->Data->id);
        }
        return ids;
    }

    const Kiln::LogSink log;
    RunningGame game;
    PlayerGoals& goals = game.Get<PlayerGoals>();
    PlayerData& player = game.Get<PlayerData>();
};

TEST_F(PlayerGoalsTest, TheFirstGoalsAreAlwaysTheSame) {
    EXPECT_TRUE(goals.CurrentGoals.Empty());
    Begin();
    EXPECT_EQ(GoalOf(1)->Data->id, "prestigeX1_slot1");
    EXPECT_EQ(GoalOf(2)->Data->id, "unlockSpecificPlotX1X7_slot2");
    EXPECT_EQ(GoalOf(3)->Data->Goal->Type, PlayerGoalType::plant);
    player.MostPlotsUnlocked.Set(7);
    goals.ReplaceGoal(GoalOf(2));
    EXPECT_EQ(GoalOf(2)->Data->Goal->Type, PlayerGoalType::objectClick);
}

TEST_F(PlayerGoalsTest, AClaimPaysOnceAndAnotherGoalComesHalfADayLater) {
    Begin();
    const auto goal = Reach(2);
    EXPECT_EQ(goals.UnClaimedGoalRewards.Value(), 1);
    goals.SkipGoal(goal); // too late, because the goal is reached
    for (int i = 0; i < 2; ++i)
        goals.GiveRewardForGoal(goal);
    EXPECT_EQ(player.Experience.Value(), 100);
    EXPECT_EQ(player.Gems.Value(), 4);
    EXPECT_EQ(player.MegaPlayerGoalStep.Value(), 1);
    EXPECT_EQ(goals.UnClaimedGoalRewards.Value(), 0);
    EXPECT_TRUE(
        log.Has(Kiln::LogLevel::Warning, "[Goals] Reward already claimed for goal " + goal->Data->id));

    const float rest = goal->State->CooldownTimer.Value(); // set at once, in case the game ends now
    EXPECT_EQ(rest, 43200);
    goal->State->CooldownTimer.Set(2);
    game.Wait(1);
    EXPECT_EQ(GoalOf(2), goal);
    game.Wait(2);
    EXPECT_NE(GoalOf(2), goal);
    EXPECT_EQ(*player.PlayerGoalStates.Find(2), GoalOf(2)->State);
}

TEST_F(PlayerGoalsTest, ASkippedGoalPaysNothingEvenIfItIsReachedLater) {
    Begin();
    goals.SkipGoal(GoalOf(3));
    goals.GiveRewardForGoal(Reach(3));
    EXPECT_EQ(player.Experience.Value(), 0);
    EXPECT_EQ(player.MegaPlayerGoalStep.Value(), 0);
    EXPECT_EQ(goals.UnClaimedGoalRewards.Value(), 0);
}

// The goal's row has no weight, so the goal is never drawn again.
TEST_F(PlayerGoalsTest, AGoalOfAnEarlierVersionIsStillPaid) {
    const auto* id = "objectClickX3Xtype=Bird|max=8_slot1";
    player.PlayerGoalStates.Set(1, std::make_shared<PlayerGoalState>(id, 6, 6, 0.0F, false, true, 0, ""));
    Begin();
    EXPECT_EQ(GoalOf(1)->Data->id, id);
    goals.GiveRewardForGoal(GoalOf(1));
    EXPECT_EQ(player.Gems.Value(), 2);
}

TEST_F(PlayerGoalsTest, NineClaimsBringARainbow) {
    Begin();
    for (int claims = 1; claims <= 10; ++claims) {
        const auto goal = Reach(1);
        goals.GiveRewardForGoal(goal);
        goals.ReplaceGoal(goal);
        EXPECT_EQ(goals.UnClaimedMegaReward.Value(), claims >= 9) << claims;
    }
    EXPECT_EQ(player.MegaPlayerGoalStep.Value(), 9);
    goals.ClaimMegaReward();
    EXPECT_EQ(player.MegaPlayerGoalStep.Value(), 0);
    EXPECT_EQ(player.RainbowTimer.Value(), 43200);
    player.RainbowTimer.Set(0);
    goals.ClaimMegaReward();
    EXPECT_EQ(player.RainbowTimer.Value(), 0);
}

TEST_F(PlayerGoalsTest, GoalsDifferAndAreInReach) {
    Begin();
    player.PlayerGoalsCompleted.Set(1);
    const auto early = Draw(2);
    EXPECT_FALSE(early.contains("currencyX1Xaction=Spend|type=Gacha_slot2"));
    EXPECT_FALSE(early.contains("plantX40_slot2")); // slot 3 already has such a goal
    player.MostPlotsUnlocked.Set(9);
    const auto late = Draw(2);
    EXPECT_TRUE(late.contains("currencyX1Xaction=Spend|type=Gacha_slot2"));
    EXPECT_FALSE(late.contains("unlockSpecificPlotX1X7_slot2"));
    const auto* bird = "objectClickX1Xtype=Bird_slot1";
    EXPECT_EQ(Draw(1).count(bird), 0U);
    player.Level.Set(8); // brings the bird
    EXPECT_GE(Draw(1).count(bird), 49U);
    game.Get<LocalAdNetwork>().Trouble = AdTrouble::RanOut; // no ad is left, so the bird flies away
    game.Get<IRewardedAdLauncher>().RequestReward(AdPlacement::bird);
    EXPECT_EQ(Draw(1).count(bird), 0U);
    player.Level.Set(17); // brings ad goals
    EXPECT_GE(Draw(1).count("watchAdX1_slot1"), 49U);
    player.NoAds.Add({.EndUtc = NoAdsGrant::Never});
    game.Wait(1.1);
    EXPECT_EQ(Draw(1).count("watchAdX1_slot1"), 0U);
}

TEST_F(PlayerGoalsTest, ATapOnTheBirdCounts) {
    player.Features->Chickadee.Set(true);
    game.phone.engine.world.Find("Bird")->Get<Kiln::Button>()->OnClick.Raise();
    EXPECT_EQ(game.Get<GameService>().UI->ObjectClicks.Value(), "Bird");
}

} // namespace Quorvel::Tillwick
