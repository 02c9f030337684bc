/*
 * Splits durations by whole division, which drops the smaller units instead of rounding. Durations
 * below a function's largest unit go on to the next simpler one, so the check for negative ones is
 * only in MinutesAndSeconds.
 */
#include "Tillwick.Core/data/TextUtils.h"

#include <fmt/format.h>

namespace Quorvel::TextUtils {

namespace {

constexpr std::int64_t minute = 60;
constexpr std::int64_t hour = 60 * minute;
constexpr std::int64_t day = 24 * hour;

std::string MinutesAndSeconds(std::int64_t secs) {
    if (secs < 0) return "0s";
    if (secs < minute) return fmt::format("{}s", secs);
    return fmt::format("{}m {}s", secs / minute, secs % minute);
}

} // namespace

std::string FormatSeconds(std::int64_t secs) {
    if (secs < hour) return MinutesAndSeconds(secs);
    // Evaluated from the left: for 3725, 3725 % 3600 is 125, and 125 / 60 gives 2, so "1h 2m 5s".
    return fmt::format("{}h {}m {}s", secs / hour, secs % hour / minute, secs % minute);
}

std::string FormatSecondsShort(std::int64_t secs) {
    if (secs < hour) return MinutesAndSeconds(secs);
    // 7199 gives "1h 59m ", with the space at the end.
    return fmt::format("{}h {}m ", secs / hour, secs % hour / minute);
}

std::string FormatSecondsShortWithDays(std::int64_t secs) {
    if (secs < day) return FormatSecondsShort(secs);
    return fmt::format("{}d {}h ", secs / day, secs % day / hour);
}

} // namespace Quorvel::TextUtils
