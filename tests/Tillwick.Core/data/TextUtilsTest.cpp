/*
 * Formats each number of seconds in three styles and compares the texts from one table.
 */
#include "Tillwick.Core/data/TextUtils.h"

#include <gtest/gtest.h>

namespace Quorvel {
namespace {

TEST(TextUtils, WritesDurations) {
    struct Case {
        std::int64_t seconds;
        const char* all;
        const char* twoUnits;
        const char* twoUnitsWithDays;
    };
    // Negative durations count as zero. The short forms keep the space after their second unit.
    // 90061 s is 25 h 1 m 1 s, or 1 d 1 h when days are split off.
    for (const auto& [seconds, all, twoUnits, twoUnitsWithDays] :
         std::initializer_list<Case>{{-3700, "0s", "0s", "0s"},
                                     {59, "59s", "59s", "59s"},
                                     {60, "1m 0s", "1m 0s", "1m 0s"},
                                     {3725, "1h 2m 5s", "1h 2m ", "1h 2m "},
                                     {90061, "25h 1m 1s", "25h 1m ", "1d 1h "}}) {
        EXPECT_EQ(TextUtils::FormatSeconds(seconds), all);
        EXPECT_EQ(TextUtils::FormatSecondsShort(seconds), twoUnits);
        EXPECT_EQ(TextUtils::FormatSecondsShortWithDays(seconds), twoUnitsWithDays);
    }
}

} // namespace
} // namespace Quorvel
