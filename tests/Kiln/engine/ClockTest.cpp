#include "Kiln/engine/Clock.h"

#include <cstdlib>
#include <ctime>
#include <gtest/gtest.h>

using namespace Kiln;

TEST(Clock, LocalTimeFollowsTheZoneAndItsSummerTime) {
    setenv("TZ", "CET-1CEST,M3.5.0,M10.5.0/3", 1);
    tzset();
    const Clock clock(TimeSource::System());
    const auto winter = DateTime(2024, 3, 5, DateTimeKind::Utc);
    const auto summer = DateTime(2024, 7, 1, DateTimeKind::Utc);
    EXPECT_EQ(clock.ToLocal(winter).ToString(), "05/03/2024 01:00:00");
    EXPECT_EQ(clock.ToLocal(summer).ToString(), "01/07/2024 02:00:00");
    for (int hour = 0; hour < 24; ++hour) { // the night in which the clock goes forward
        const auto utc = DateTime(2024, 3, 31, DateTimeKind::Utc) + TimeSpan::FromHours(hour);
        EXPECT_EQ(clock.ToUtc(clock.ToLocal(utc)), utc) << hour;
    }
    EXPECT_EQ(clock.ToLocal(DateTime(DateTime::maxTicks)).Ticks(), DateTime::maxTicks);
    unsetenv("TZ");
    tzset();
}
