#include "Kiln/engine/Clock.h"

#include <cstdlib>
#include <ctime>
#include <gtest/gtest.h>

using namespace Kiln;

class ClockTest : public testing::Test {
protected:
    static void TravelTo(const char* zone) { setenv("TZ", zone, 1); }
    ~ClockTest() override {
        unsetenv("TZ");
        tzset();
    }

    const Clock clock{TimeSource::System()};
};

TEST_F(ClockTest, LocalTimeFollowsTheZoneAndItsSummerTime) {
    TravelTo("CET-1CEST,M3.5.0,M10.5.0/3");
    const auto winter = DateTime(2024, 3, 5, DateTimeKind::Utc);
    const auto summer = DateTime(2024, 7, 1, DateTimeKind::Utc);
    EXPECT_EQ(clock.ToLocal(winter).ToString(), "05/03/2024 01:00:00");
    EXPECT_EQ(clock.ToLocal(summer).ToString(), "01/07/2024 02:00:00");
    for (int hour = 0; hour < 24; ++hour) { // the night in which the clock goes forward
        const auto utc = DateTime(2024, 3, 31, DateTimeKind::Utc) + TimeSpan::FromHours(hour);
        EXPECT_EQ(clock.ToUtc(clock.ToLocal(utc)), utc) << hour;
    }
    EXPECT_EQ(clock.ToLocal(DateTime(DateTime::maxTicks)).Ticks(), DateTime::maxTicks);
}

TEST_F(ClockTest, FindsTheBeginningOfADayEvenIfTheClocksChangeAtMidnight) {
    const struct {
        const char* zone;
        DateTime midnight;
        const char* utc;
    } cases[] = {
        {"EET-2EEST,M3.5.0/0,M10.5.0/0", DateTime(2024, 3, 31), "30/03/2024 22:00:00"}, // Lebanon skips it
        {"EET-2EEST,M3.5.0/0,M10.5.0/0", DateTime(2024, 10, 27), "26/10/2024 22:00:00"},
        {"CST5CDT,M3.2.0/0,M11.1.0/1", DateTime(2024, 3, 10), "10/03/2024 05:00:00"}, // Cuba skips it
        {"CST5CDT,M3.2.0/0,M11.1.0/1", DateTime(2024, 11, 3), "03/11/2024 04:00:00"}, // and repeats it
    };
    for (const auto& [zone, midnight, utc] : cases) {
        TravelTo(zone);
        EXPECT_EQ(clock.ToUtc(midnight).ToString(), utc) << zone;
        EXPECT_EQ(clock.ToLocal(clock.ToUtc(midnight)).Date(), midnight) << zone;
    }
}

TEST_F(ClockTest, LocalTimeFollowsAJourneyButNoZoneThatDoesNotExist) {
    const auto noon = DateTime(2024, 3, 5, DateTimeKind::Utc) + TimeSpan::FromHours(12);
    TravelTo("EST5");
    EXPECT_EQ(clock.ToLocal(noon).ToString(), "05/03/2024 07:00:00");
    TravelTo("JST-9");
    EXPECT_EQ(clock.ToLocal(noon).ToString(), "05/03/2024 21:00:00");
    TravelTo("XXX-24");
    EXPECT_EQ(clock.ToLocal(noon).ToString(), "06/03/2024 02:00:00");
    TravelTo("XXX24");
    EXPECT_EQ(clock.ToLocal(noon).ToString(), "05/03/2024 00:00:00");
}
