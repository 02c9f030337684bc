/*
 * Ties the streams of the player, goals, calendar, bird and research to analytics events. The
 * constructor does it all and keeps nothing itself: GameAnalytics holds what goes through Report,
 * and the farm holds the one subscription for the attribution partner. The parameters are made
 * when a value arrives, so they show the state at that moment. The services passed in are captured
 * by reference and must outlive those subscriptions.
 */
#include "Tillwick.Game/analytics/ProgressReports.h"

#include "Tillwick.Analytics/IAppsFlyerAdapter.h"
#include "Tillwick.Game/analytics/GameAnalytics.h"
#include "Tillwick.Game/farm/Bird.h"
#include "Tillwick.Game/farm/EventState.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/progression/calendar/DailyLoginService.h"
#include "Tillwick.Game/progression/goals/PlayerGoals.h"
#include "Tillwick.Game/progression/research/TechTreeNodeProgress.h"
#include "Tillwick.Game/progression/research/TechTreeRunner.h"
#include "Tillwick.Game/progression/tutorial/TutorialStepRules.h"
#include "Tillwick.Game/save/PlayerData.h"

namespace Quorvel::Tillwick {

namespace {

EventParameters DescribeStage(int stage) {
    return {{"Stage_Started", TutorialStepRules::AnalyticsStage(stage)},
            {"FTUE_Stage_Name", TutorialStepRules::AnalyticsStageName(stage)}};
}

// The attribution partner has an event of its own for each of these levels.
constexpr int LowestNamedLevel = 2;
constexpr int HighestNamedLevel = 50;

// Levels outside the range send nothing: 2 becomes Level_Up_2 and 50 becomes Level_Up_50, while 1
// and 51 are left out. The level is already part of the event's name, so Player_Level is taken out
// of the parameters. They are passed by value, which keeps the caller's list as it was.
void TrackAppsFlyerLevelReachedEvent(IAppsFlyerAdapter& attribution, int level, EventParameters parameters) {
    if (level < LowestNamedLevel || level > HighestNamedLevel) return;
    std::erase_if(parameters, [](const auto& parameter) { return parameter.first == "Player_Level"; });
    attribution.SendEvent("Level_Up_" + std::to_string(level), parameters);
}

} // namespace

ProgressReports::ProgressReports(GameAnalytics& analytics, IAppsFlyerAdapter& attribution,
                                 const GameService& game, const PlayerGoals& goals,
                                 const DailyLoginService& calendar, const Bird& bird,
                                 const TechTreeRunner& research) {
    const auto& player = game.Player;
    // Skips the first value of the stream, so that only later ones count as reaching a level.
    analytics.Report(player.Level.Skip(1), "Level_Up");
    // This event goes straight to the partner and not through TrackEvent, so the global parameters
    // have to be asked for here.
    game.Farm->Add(player.Level.Skip(1).Subscribe([&](int level) {
        TrackAppsFlyerLevelReachedEvent(attribution, level, analytics.GlobalParameters(game.CurrentLocation));
    }));

    // Loading the save may have completed this step.
    const bool isStepSkipped = player.ExitPlantingModeAutoCompletedOnLoad;
    // Sends one value in the next frame if loading completed the step, and none otherwise. The
    // flag is copied, so a later change to the player's data doesn't matter.
    const auto skipped = Kiln::NextFrame().Filter([=](std::int64_t) { return isStepSkipped; });
    const auto stages =
        Kiln::Merge(WhereNewHigh(game.CurrentLocation.PlayerGoalStep),
                    skipped.Map([](auto) { return static_cast<std::int32_t>(TutorialStep::unlock_cows); }));
    // Starting a stage completes the one before it. When 3 arrives, this event describes stage 2
    // and the next one describes stage 3. Stage 0 has none before it and is only reported as
    // started.
    analytics.Report(stages.Filter([](int stage) { return stage > 0; }), "FTUE_Stage_Complete",
                     [](int stage) { return DescribeStage(stage - 1); });
    analytics.Report(stages, "FTUE_Stage_Started", DescribeStage);

    // Serves completed and skipped goals alike. The creation time must be in ticks like NowTicks,
    // as the difference is divided by the ticks of an hour: a goal made two hours ago gives 2.
    const auto describeGoal = [&game](const PlayerGoals::Item& goal) {
        const auto age = game.timeService.NowTicks() - goal->State->CreatedTimeStamp;
        return EventParameters{{"id", goal->State->id},
                               {"Hours_Active", age / Kiln::ticksPerHour},
                               {"Goals_Completed", game.Player.PlayerGoalsCompleted.Value()}};
    };
    analytics.Report(goals.GoalCompleted, "Goal_Completed", describeGoal);
    analytics.Report(goals.GoalSkipped, "Goal_Skipped", describeGoal);
    analytics.Report(goals.MegaRewardClaimed, "MegaReward_Claimed");

    // The day is read from the player's login step when the claim arrives, not from the claim, so
    // it depends on whether the step has moved on by then.
    analytics.Report(
        calendar.DailyClaimed, "Daily_Reward_Collected", [&](const DailyRewardNotificationData& claimed) {
            return EventParameters{{"Reward_Day", player.DailyLoginStep.Value()},
                                   {"MonthYear", calendar.CurrentDateTime.Value().ToString("yy_MM")},
                                   {"Reward", claimed.RewardGiven.Reward.Type},
                                   {"Purchased", claimed.Purchased}};
        });
    analytics.Report(bird.OnBirdRewardsCollected, "Bird_Reward",
                     [](int level) { return EventParameters{{"Rewards_Collected", level}}; });
    analytics.Report(research.OnNodeUpgraded, "TechTree_Node_Upgrade",
                     [](const std::shared_ptr<TechTreeNodeProgress>& node) {
                         return EventParameters{{"Node_Id", node->Config->ID},
                                                {"Level", node->Level.Value()}};
                     });
}

} // namespace Quorvel::Tillwick
