#include "Tillwick.Game/ads/AdCooldown.h"

#include "Kiln/base/Log.h"
#include "Tillwick.Game/ads/SunAdCooldown.h"
#include "Tillwick.Game/boot/RunningGame.h"

#include <gtest/gtest.h>

namespace Quorvel::Tillwick {

TEST(AdCooldownTest, AnAdIsUnavailableDuringItsCooldown) {
    const Kiln::LogSink log;
    RunningGame game;
    auto& cooldown = game.Get<ISunAdCooldown>();
    EXPECT_TRUE(cooldown.Available().Value());
    cooldown.MarkWatched();
    game.Wait(115);
    EXPECT_FALSE(cooldown.Available().Value());
    game.Wait(11);
    EXPECT_TRUE(cooldown.Available().Value());

    // The cooldown also passes in the background.
    cooldown.MarkWatched();
    game.phone.engine.SetPaused(true);
    game.time.Advance(121);
    game.phone.engine.SetPaused(false);
    game.Wait(0.1);
    EXPECT_TRUE(cooldown.Available().Value());
}

// Each case has the saved time, and whether the ad is available after a restart.
TEST(AdCooldownTest, ADamagedOrFutureTimeBlocksNoAd) {
    const Kiln::LogSink log;
    RunningGame game;
    auto& preferences = game.Get<IPlayerPrefs>();
    const auto& time = game.Get<ITimeService>();
    const std::int64_t minute = 60 * Kiln::ticksPerSecond;
    const std::pair<std::string, bool> cases[] = {
        {"abc", true},
        {"-5", true},
        {"9223372036854775807", true},
        {std::to_string(time.NowTicks() + minute), true},
        {std::to_string(time.NowTicks() - minute), false},
    };
    for (const auto& [kept, isAvailable] : cases) {
        preferences.SetString("sun_ad_last_watched_utc_ticks", kept);
        EXPECT_EQ(SunAdCooldown(time, preferences).Available().Value(), isAvailable) << kept;
    }
}

} // namespace Quorvel::Tillwick
