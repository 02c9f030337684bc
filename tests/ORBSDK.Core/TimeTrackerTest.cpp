/*
 * Checks the colour that marks a duration as normal, slow or very slow.
 */
#include "ORBSDK.Core/TimeTracker.h"

#include <gtest/gtest.h>

namespace Quorvel {
namespace {

TEST(TimeTracker, ColoursSlowTimes) {
    const TimeTracker tracker("Atlas", false, false);
    // 30 ms is still white and 31 ms is yellow, so the first limit is exclusive.
    for (const auto& [milliseconds, text] : std::initializer_list<std::pair<int, const char*>>{
             {30, "<color=white>00:00:00.0300000</color>"},
             {31, "<color=yellow>00:00:00.0310000</color>"},
             {61, "<b><color=orange>00:00:00.0610000</color></b>"}})
        EXPECT_EQ(tracker.GetColoredTime(Kiln::TimeSpan::FromMilliseconds(milliseconds)), text);
}

} // namespace
} // namespace Quorvel
