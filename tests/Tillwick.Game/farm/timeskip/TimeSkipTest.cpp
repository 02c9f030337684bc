/*
 * Tests what happens to hours that the player gains by a time skip. They pass at once if the farm
 * can use them, and otherwise collect in the location's WaitingHours until it can. The tests go
 * through the reasons for waiting: no farmer, a recent harvest, a harvest in progress, or an event
 * that is over. The rest deals with what the player sees, which is the banners and a reminder that
 * is held back while something covers the farm.
 */
#include "Kiln/canvas/Text.h"
#include "Tillwick.Game/boot/RunningGame.h"
#include "Tillwick.Game/farm/EventState.h"
#include "Tillwick.Game/farm/money/Purchases.h"
#include "Tillwick.Game/farm/plots/FarmPlots.h"
#include "Tillwick.Game/farm/plots/PlotManager.h"
#include "Tillwick.Game/farm/season/IHarvestManager.h"
#include "Tillwick.Game/farm/season/Prestige.h"
#include "Tillwick.Game/farm/timeskip/TimeSkipService.h"
#include "Tillwick.Game/offers/OfferSales.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/ui/UIManager.h"
#include "Tillwick.Game/ui/hud/Banners.h"

#include <gtest/gtest.h>

namespace Quorvel::Tillwick {

// The farm of the shipped game, whose first plot is open.
class TimeSkipTest : public testing::Test {
protected:
    TimeSkipTest() {
        game.Get<Purchases>().ActivateAndUnlockPlotWithCropForFree(farm.Plots.At(1), "Carrots");
    }
    PlotManager& Plot() const { return farm.Plots.At(1); }
    bool IsPending() const { return farm.CurrentLocation.PendingTimeSkipReminder.Value(); }
    // The reminder counts as shown while this place in the scene has a child.
    bool IsReminded() const { return !_place.Children().empty(); }
    // Returns how many plots the hour helped, which is 0 if it has to wait.
    int Skip() const { return game.Get<TimeSkipService>().Apply(1); }
    // Shows an event's farm with one farmer.
    GameService& VisitIsland() {
        farm.ChangeLocation("2030-02-27|SunnyIsland");
        game.Wait(5);
        // Fetched again after the change of location, because the member farm still refers to the
        // main farm.
        auto& island = game.Get<GameService>();
        game.Get<Purchases>().ActivateAndUnlockPlotWithCropForFree(island.Plots.At(1), "Carrots");
        island.Plots.At(1).AddFarmer();
        return island;
    }

    // Must stay the first member, as the references below are initialized from it in order of
    // declaration.
    RunningGame game;
    GameService& farm = game.Get<GameService>();

private:
    const Kiln::SceneObject& _place = *game.phone.engine.world.Find("buttons/meadow/middle");
};

// Plot 1 has no farmer but is in the middle of a round, which the first skip finishes. Plot 2 has
// a farmer and can use any number of hours, so the second skip helps it alone.
TEST_F(TimeSkipTest, CountsThePlotsThatItHelps) {
    game.Get<Purchases>().ActivateAndUnlockPlotWithCropForFree(farm.Plots.At(2), "Cows");
    farm.Plots.At(2).AddFarmer();
    game.Wait(0.1);
    EXPECT_EQ(Skip(), 2);
    game.Wait(0.1); // without a farmer, plot 1 has finished its only round
    EXPECT_EQ(Skip(), 1);
}

TEST_F(TimeSkipTest, HoursWaitForTheFirstFarmer) {
    EXPECT_EQ(Skip(), 0);
    EXPECT_EQ(Skip(), 0);
    EXPECT_TRUE(farm.UI->Notifications->IsShowing());
    EXPECT_FALSE(Plot().cropReady.Value());
    Plot().AddFarmer();
    game.Wait(1);
    // Both waiting hours pass together: 7200 seconds make 2400 rounds.
    EXPECT_EQ(Plot().State->AccumulatedCrop.Value(), 2 * 3600 / 3); // a round takes three seconds
    Plot().CollectCrop();
    game.Wait(1);
    // The hours are used up, and one second is too short for a new round. A crop that was ready
    // here would mean that they had passed twice.
    EXPECT_FALSE(Plot().cropReady.Value());
}

// A second banner would say that the farm leaps ahead, and hide the thanks for the gems.
TEST_F(TimeSkipTest, AnOfferThanksForHoursOnlyIfTheyPass) {
    const std::vector<Reward> rewards{{RewardType::addToGems, 5, {}}, {RewardType::addToHours, 4, {}}};
    // Delivers the offer and reads the banners before any time passes. The wait afterwards lets
    // them disappear, so the next purchase starts with none.
    const auto buy = [&] {
        auto& sales = game.Get<OfferSales>();
        sales.Deliver({.Rewards = rewards});
        for (const auto& reward : rewards)
            sales.Delivered.Publish(reward);
        std::vector<std::string> banners;
        for (const auto* text : farm.UI->Notifications->Object().GetAllInChildren<Kiln::Text>())
            if (text->Object().Name() == "text") banners.push_back(text->GetText());
        game.Wait(4);
        return banners;
    };
    using Banners = std::vector<std::string>;
    EXPECT_EQ(buy(), Banners({"Growing starts soon after your first farmer", "Thank you! Gems: 5"}));
    Plot().AddFarmer();
    EXPECT_EQ(buy(), Banners({"Thank you! Gems: 5", "Your farm leaps 4h ahead"}));
}

// The hours pass once farmers have worked for ten minutes of play. The farm grows back only while the player
// spends coins, so time away doesn't count.
TEST_F(TimeSkipTest, AfterAHarvestHoursWaitUntilTheFarmHasGrownBack) {
    // Puts the game in the background while the clock moves by this many seconds, which may be
    // negative.
    const auto leave = [&](double seconds) {
        game.phone.engine.SetPaused(true);
        game.time.Advance(seconds);
        game.phone.engine.SetPaused(false);
        game.Wait(0.1);
    };
    game.Get<Prestige>().DoPrestige();
    game.Wait(5);
    // The harvest leads to a new farm, so its service is fetched again.
    const auto& next = game.Get<GameService>();
    game.Get<Purchases>().ActivateAndUnlockPlotWithCropForFree(next.Plots.At(1), "Carrots");
    leave(3600);
    EXPECT_EQ(Skip(), 0);
    next.Plots.At(1).AddFarmer();
    const auto& waiting = next.CurrentLocation.WaitingHours;
    // Three rounds of about 199 seconds make some 597 seconds of play, just short of 600. Neither
    // an hour or a day away nor a clock set back may change that. The next five seconds cross the
    // limit.
    for (const double seconds : {-3600, 3600, 86400}) {
        leave(seconds);
        game.Wait(199);
        EXPECT_EQ(waiting.Value(), 1);
    }
    game.Wait(5);
    EXPECT_EQ(waiting.Value(), 0);
    // More than 1200 rounds are possible, since the farmer has also worked during the ten minutes.
    EXPECT_GE(next.Plots.At(1).State->AccumulatedCrop.Value(), 3600 / 3);
    EXPECT_EQ(Skip(), 1);
}

// The plot has a farmer, so only the harvest holds the hours back. The skipped hour joins the 24
// that already wait.
TEST_F(TimeSkipTest, NoHoursPassDuringAHarvest) {
    Plot().AddFarmer();
    farm.HarvestManager->StartHarvestEvent();
    farm.CurrentLocation.WaitingHours.Set(24);
    Skip();
    game.Wait(2);
    EXPECT_EQ(farm.CurrentLocation.WaitingHours.Value(), 25);
}

// The hours wait for the main farm, where they are still worth something.
TEST_F(TimeSkipTest, NoHoursPassAtAnEventThatIsOver) {
    auto& island = VisitIsland();
    auto& waiting = island.CurrentLocation.WaitingHours;
    // With the rewards claimed, the new hour is added and 24 becomes 25. With them unclaimed, all
    // the hours pass and none is left.
    for (const bool isOver : {true, false}) {
        island.CurrentLocation.RewardsClaimed.Set(isOver);
        waiting.Set(24);
        Skip();
        game.Wait(2);
        EXPECT_EQ(waiting.Value(), isOver ? 25 : 0);
    }
    // Reaching every goal ends the event as well, even though the rewards are unclaimed again.
    for (const auto& goal : island.CurrentLocation.GoalStates)
        goal->CurrentAmount.Set(goal->TargetAmount);
    Skip();
    EXPECT_EQ(waiting.Value(), 1);
}

TEST_F(TimeSkipTest, AHarvestWithoutAFarmerLeavesTheHoursWaiting) {
    Skip();
    farm.HarvestManager->StartHarvestEvent();
    EXPECT_EQ(farm.CurrentLocation.WaitingHours.Value(), 1);
}

// It may be the event's last harvest, after which its coins are worth nothing.
TEST_F(TimeSkipTest, AnEventsHarvestLeavesTheHoursWaiting) {
    auto& island = VisitIsland();
    // While this timer runs, the hour waits although the island has a farmer. That leaves one for
    // the harvest to keep.
    island.CurrentLocation.EarlySeasonTimer.Set(600);
    Skip();
    island.HarvestManager->StartHarvestEvent();
    EXPECT_EQ(island.CurrentLocation.WaitingHours.Value(), 1);
}

TEST_F(TimeSkipTest, TheReminderWaitsUntilTheFarmIsInSight) {
    auto& shown = game.Get<UIState>().MenuOpen;
    // Each case covers the farm in one way and then uncovers it. A banner has no call to end it,
    // so its case waits until it is gone.
    const struct {
        const char* name;
        std::function<void()> begin, end;
    } busy[] = {
        {"a menu", [&] { shown.Set(Menu::InterstitialAd); }, [&] { shown.Set(Menu::None); }},
        {"an overlay", [&] { farm.UI->ShowAdNotAvailable(); }, [&] { farm.UI->CloseAdNotAvailable(); }},
        {"a banner", [&] { farm.UI->Notifications->MakeNotificationBannerObject("x2"); },
         [&] { game.Wait(2); }},
        {"the sun", [&] { farm.Player.SunTimer.Set(60); }, [&] { farm.Player.SunTimer.Set(0); }},
    };
    Plot().AddFarmer();
    for (const auto& [name, begin, end] : busy) {
        begin();
        // Two skips while the farm is covered leave a single reminder pending.
        Skip();
        Skip();
        game.Wait(1.2);
        EXPECT_TRUE(IsPending() && !IsReminded()) << name;
        end();
        game.Wait(1.2);
        EXPECT_TRUE(!IsPending() && IsReminded()) << name;
        Skip(); // no second reminder while one is shown
        EXPECT_FALSE(IsPending());
        // Lets the reminder go away, or the next case would begin with one on show.
        game.Wait(4);
        EXPECT_FALSE(IsReminded()) << name;
    }
}

TEST_F(TimeSkipTest, DoesNotRemindOfWhatWasCollected) {
    Plot().AddFarmer();
    Skip();
    // Clears the mark before the reminder could appear. The pending reminder must then be dropped,
    // not shown later.
    Plot().State->TimeSkipMarked.Set(false);
    game.Wait(1);
    EXPECT_TRUE(!IsPending() && !IsReminded());
}

} // namespace Quorvel::Tillwick
