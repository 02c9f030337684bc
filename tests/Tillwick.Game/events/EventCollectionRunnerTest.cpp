#include "Tillwick.Game/events/EventCollectionRunner.h"

#include "Kiln/base/Log.h"
#include "Tillwick.Core/network/ITimeService.h"
#include "Tillwick.Game/boot/RunningGame.h"
#include "Tillwick.Game/config/GameSettings.h"
#include "Tillwick.Game/config/MainArguments.h"
#include "Tillwick.Game/config/StringCache.h"
#include "Tillwick.Game/config/TSVParser.h"
#include "Tillwick.Game/engagement/messages/NotificationService.h"
#include "Tillwick.Game/events/rewards/EventRewardClaimService.h"
#include "Tillwick.Game/farm/EventState.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/ui/menus/PopupHost.h"

#include <gtest/gtest.h>

namespace Quorvel::Tillwick {

// Only the second event has tables of its own.
static void StoreTwoEvents() {
    StoreTable("events/available", "Type\tLocation\tStart\tHours\tTeasing\tHarvests\n"
                                   "Moon\tTropicalIsland\t28.2.2030\t144\t24\t4\n"
                                   "SunnyIsland\tTropicalIsland\t1.3.2030\t144\t24\t4\n");
}

TEST(EventCollectionRunnerTest, AnEventWithoutAnyGoalsIsLeftOut) {
    const Kiln::LogSink log;
    const RunningGame game(StoreTwoEvents);
    if (StringCache::HasDefault("Config/goals")) GTEST_SKIP() << "All events have the shared goals.";
    const auto& events = game.Get<EventCollectionRunner>().EventRunners;
    ASSERT_EQ(events.size(), 1U);
    EXPECT_EQ(events.front()->Config->Type, "SunnyIsland");
    EXPECT_TRUE(log.Has(Kiln::LogLevel::Exception, "There is no table events/Moon/goals.tsv."));
}

TEST(EventCollectionRunnerTest, AnEventWithoutGoalsOfItsOwnHasTheSharedOnes) {
    const RunningGame game([] {
        StoreTwoEvents();
        StoreTable("goals", "Goal\tName\tReward\tType\nprestigeX1\tHarvest\taddToGemsX5\tNORMAL\n");
    });
    const auto& events = game.Get<EventCollectionRunner>().EventRunners;
    ASSERT_EQ(events.size(), 2U);
    const auto& goals = events.front()->GetEventStateForEventRunner()->GoalStates;
    ASSERT_EQ(goals.size(), 1U);
    EXPECT_EQ(goals.front()->id, "prestigeX1addToGemsX5");

    game.Get<PlayerData>().UnreadEventStates.Set("2030-02-28|Moon", {});
    const auto again = game.phone.engine.scenes.SceneContainer()->Create<EventCollectionRunner>();
    EXPECT_EQ(again->EventRunners.size(), 1U) << "a visit to a farm that can't be read wouldn't be saved";
}

// The game ends when Broken sends a fault. The second farm's event has left the calendar.
TEST(EventCollectionRunnerTest, DamagedTablesOfEventsDoNotEndTheGame) {
    const auto storeGoals = [](const std::string& type) {
        StoreTable("events/" + type + "/goals", "Goal\tName\tReward\tType\nprestigeX1\n");
    };
    std::string fault;
    Kiln::Subscription subscription;
    const RunningGame game([&] {
        StoreTwoEvents();
        storeGoals("Moon");
        storeGoals("Mars");
        PlaceSave(R"({"PlayerId": "goals", "SaveFileVersion": 46, "DataVersion": 3, "InUtcTime": true,
            "PlayerGoalStep": "13", "Features": {"EventFarms": true},
            "EventStates": {"2030-02-13|Mars": {"HasParticipated": true,
            "GoalStates": [{"Id": "prestigeX1", "TargetAmount": "1", "CurrentAmount": "1"}]}}})");
        subscription = TSVParser::parser().Broken.Subscribe([&](const std::string& why) { fault = why; });
    });
    game.Get<NotificationService>().GenerateLocalNotifications();
    storeGoals("Mars"); // again, because the game has set the damaged table aside
    game.Get<EventRewardClaimService>().ClaimRewardsForPurchasedEvent("2030-02-13|Mars");
    EXPECT_EQ(fault, "");
}

// Growing time that was bought on an event's farm isn't lost if the rewards are paid already, if the event
// has left the calendar, or if it ends while the main farm is shown.
TEST(EventCollectionRunnerTest, UnusedTimeSkipsOfAnEndedEventMoveToTheMainFarm) {
    RunningGame game([] {
        PlaceSave(R"({"PlayerId": "hours", "SaveFileVersion": 46, "DataVersion": 3, "InUtcTime": true,
            "PlayerGoalStep": "13", "WaitingHours": 1, "EventStates": {
            "2020-01-01|SunnyIsland": {"HasParticipated": true, "LastSaved": 1, "WaitingHours": 2},
            "2030-02-20|GoldenAutumn": {"HasParticipated": true, "LastSaved": 2, "RewardsClaimed": true, "WaitingHours": 4},
            "2030-02-27|SunnyIsland": {"HasParticipated": true, "LastSaved": 3, "WaitingHours": 24}}})");
    });
    const auto& hours = game.Get<PlayerData>().MainFarm->WaitingHours; // still waiting for a farmer
    EXPECT_EQ(hours.Value(), 1 + 2 + 4);
    game.time.Advance(5 * 86400.0);
    game.Wait(2);
    EXPECT_EQ(hours.Value(), 1 + 2 + 4 + 24);
}

// The player bought the goals on a farm that this one has replaced. This farm has never had the event, or has
// only seen it.
TEST(EventCollectionRunnerTest, BoughtGoalsArePaidEvenIfTheSaveLacksTheEvent) {
    const std::string event = "2030-02-20|GoldenAutumn"; // an event that is over
    for (const std::string seen : {"2030-02-13|SunnyIsland", "2030-02-20|GoldenAutumn"}) {
        const RunningGame game([&] {
            PlaceSave(R"({"PlayerId": "goals", "SaveFileVersion": 46, "DataVersion": 3, "InUtcTime": true,
                "PlayerGoalStep": "13", "EventStates": {")" +
                      seen + R"(": {"HasSeen": true}}, "PurchaseNotes": [{"StoreProductId": "goals",
                "Contents": {"BundleId": "goals", "Reward": {"Type": "completeEventGoals", "PlotName": ")" +
                      event + R"("}}}]})");
        });
        game.Get<EventRewardClaimService>().ClaimRewardsForPurchasedEvent(event);
        EXPECT_EQ(game.Get<PlayerData>().Gems.Value(), 5 + 5 + 30) << seen;
    }
}

} // namespace Quorvel::Tillwick
