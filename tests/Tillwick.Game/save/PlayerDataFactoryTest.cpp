/*
 * Checks how loading turns a farm saved in the device's local time into UTC. SaveOld writes such a
 * farm, and LoadFarm reads it with a new factory over the same save services, so a server time
 * synced in between stays known. The expected times combine the zone's two hours with the error of
 * the device's clock.
 */
#include "Tillwick.Game/save/PlayerDataFactory.h"

#include "Kiln/base/Log.h"
#include "Kiln/engine/ManualTime.h"
#include "Tillwick.Game/farm/EventState.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/save/SaveServices.h"

#include <gtest/gtest.h>

namespace Quorvel::Tillwick {

// A device two hours east of UTC.
class PlayerDataFactoryTest : public testing::Test {
protected:
    static constexpr std::int64_t hour = 60 * 60 * Kiln::ticksPerSecond;

    PlayerDataFactoryTest() { time.SetZone(2); }
    std::shared_ptr<PlayerData> LoadFarm() {
        return PlayerDataFactory(save.saveLoad, save.timeService, settings).Create();
    }
    // Saves a farm of an older version, whose last save seems to be this many hours ago.
    void SaveOld(int hoursAgo) {
        const auto player = std::make_shared<PlayerData>(time.UtcTicks());
        // Marks the times as local, which is what makes the farm a candidate for conversion.
        player->InUtcTime = false;
        const auto plot = std::make_shared<PlotState>();
        plot->FarmingStarted.Set(Kiln::DateTime(time.UtcTicks() - 10 * hour));
        player->FarmState.Set("Carrots", plot);
        player->FarmState.Set("Cows", std::make_shared<PlotState>());
        const auto lastOfAllTime = std::make_shared<PlotState>();
        // The largest possible time takes part in the conversion too, at the edge of the range.
        lastOfAllTime->FarmingStarted.Set(Kiln::DateTime(Kiln::DateTime::maxTicks));
        player->FarmState.Set("Goats", lastOfAllTime);
        player->RainTimer.Set(-5);
        player->FixHarvestTimer.Set(100000);
        player->AdsWatched.Add(std::make_shared<AdHistory>(time.UtcTicks(), AdPlacement::sun));
        player->LastSaved.Set(time.UtcTicks() - hoursAgo * hour);
        save.saveLoad.SaveWithPreadjustedTime(*player, "old");
    }

    const Kiln::LogSink log;
    Kiln::ManualTime time;
    // Takes its time from the member above, which therefore has to be declared first.
    Kiln::Engine engine{"no folder", time.Source()};
    const SaveTables tables;
    SaveServices save{tables.settings};
    const GameSettings settings{tables.settings};
};

TEST_F(PlayerDataFactoryTest, ConvertsOldTimesToUtcWhenTheServersTimeIsKnown) {
    SaveOld(0);
    // Without the server's time the farm stays marked as local, so a later load can still convert
    // it.
    EXPECT_FALSE(LoadFarm()->InUtcTime);

    save.timeService.SyncFromServerTime(time.UtcTicks() - hour); // the device is an hour ahead
    const auto started = [](const PlayerData& player, const char* crop) {
        return (*player.FarmState.Find(crop))->FarmingStarted.Value().Ticks();
    };
    for (int load = 1; load <= 2; ++load) { // the second load changes nothing
        const auto player = LoadFarm();
        EXPECT_TRUE(player->InUtcTime);
        // Saved as 10 hours ago, less 2 for the zone and 1 for the fast clock, which makes 13.
        EXPECT_EQ(started(*player, "Carrots"), time.UtcTicks() - 13 * hour);
        // A plot that was not started keeps its 0 instead of moving below it.
        EXPECT_EQ(started(*player, "Cows"), 0);
        EXPECT_EQ(player->RainTimer.Value(), 0);
        EXPECT_EQ(player->FixHarvestTimer.Value(), 86400);
        EXPECT_EQ(player->PayDayTimer.Value(), -1);
        EXPECT_EQ(player->LastSaved.Value(), time.UtcTicks());
        EXPECT_EQ(player->LastSavedBy, "use_utc");
    }
    EXPECT_EQ(LoadFarm()->AdsWatched.Size(), 0U); // the ads now date from long ago, so they are dropped
}

TEST_F(PlayerDataFactoryTest, ASaveFromTheFutureIsTreatedAsUtc) {
    SaveOld(-3);
    save.timeService.SyncFromServerTime(time.UtcTicks() + hour); // the device is an hour behind
    const auto player = LoadFarm();
    // The zone is left out here, and only the slow clock is corrected: 10 hours ago plus 1 makes
    // 9.
    EXPECT_EQ((*player->FarmState.Find("Carrots"))->FarmingStarted.Value().Ticks(),
              time.UtcTicks() - 9 * hour);
}

} // namespace Quorvel::Tillwick
