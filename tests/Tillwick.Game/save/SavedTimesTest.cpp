#include "Tillwick.Game/save/SavedTimes.h"

#include "Tillwick.Game/boot/RunningGame.h"
#include "Tillwick.Game/config/GameSettings.h"
#include "Tillwick.Game/farm/Bird.h"
#include "Tillwick.Game/farm/EventState.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/farm/plots/FarmPlots.h"
#include "Tillwick.Game/farm/plots/PlotManager.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/shop/gems/GemSubscriptionService.h"

#include <gtest/gtest.h>

namespace Quorvel::Tillwick {

class SavedTimesTest : public testing::Test {
protected:
    static constexpr double day = 86400;

    // Puts the game into the background while the clock moves by this much, forwards or back.
    void Leave(double seconds) {
        game.phone.engine.SetPaused(true);
        game.time.Advance(seconds);
        game.phone.engine.SetPaused(false);
        game.Wait(2);
    }

    RunningGame game{SkipTutorial};
    PlayerData& player = game.Get<PlayerData>();
};

TEST_F(SavedTimesTest, ATemporarilyWrongYearLosesNothingPaidFor) {
    const auto& time = game.Get<GameService>().timeService;
    const auto& gems = game.Get<GemSubscriptionService>();
    auto& bird = game.Get<Bird>();
    auto& bed = game.Get<FarmPlots>().At(1);
    bed.Unlock();
    player.DurableFreeDailyShoeboxes.Set(1);
    player.GemSubscriptionEndTime.Set(time.GetBeginningOfDay(time.NowUTC()) + Kiln::TimeSpan::FromDays(30));
    for (const double year : {365 * day, -365 * day}) {
        Leave(year);
        player.GemSubscriptionLastClaimTime.Set(time.GetBeginningOfDay(time.NowUTC()));
        player.AdsWatched.Add(std::make_shared<AdHistory>(time.NowTicks(), AdPlacement::bird));
        bird.BirdAdFinished();
        bed.CollectCrop(); // begins the next round
        Leave(-year);
        const int boxes = player.UnopenedNormalGachaBoxes.Value();
        Leave(day);
        EXPECT_EQ(player.UnopenedNormalGachaBoxes.Value(), boxes + 1) << year;
        EXPECT_TRUE(gems.IsAvailable.Value()) << year;
        EXPECT_EQ(gems.SecondsUntilNextClaim.Value(), 0) << year;
        EXPECT_EQ(bird.BirdSecondsLeft.Value(), 0) << year;
        EXPECT_TRUE(bed.cropReady.Value()) << year;
        EXPECT_LT(player.AdsWatched.Items().back()->time, AdHistory::OldestThatCounts(time.NowTicks()));
    }
}

// Impossible numbers in a save must not stop the game.
TEST_F(SavedTimesTest, AbsurdNumbersAreBroughtIntoTheirRange) {
    player.BirdLevel.Set(std::numeric_limits<std::int32_t>::max());
    player.InstallTime = player.LastPurchaseTicks = std::numeric_limits<std::int64_t>::min();
    Leave(day);
    EXPECT_EQ(player.BirdLevel.Value(), game.Get<GameSettings>().MaxBirdLevel);
    EXPECT_EQ(player.InstallTime, 0);
    EXPECT_EQ(player.LastPurchaseTicks, 0);
}

} // namespace Quorvel::Tillwick
