#pragma once

#include <cstdint>
#include <string>

// Texts for durations in seconds. A negative one becomes "0s".
namespace Quorvel::TextUtils {

// "25h 0m 0s", "1m 0s", "59s"
std::string FormatSeconds(std::int64_t secs);

// The two largest units, hours being the largest: "25h 0m ", "2m 5s".
std::string FormatSecondsShort(std::int64_t secs);

// The two largest units: "1d 1h ", "1h 0m ", "1m 1s".
std::string FormatSecondsShortWithDays(std::int64_t secs);

} // namespace Quorvel::TextUtils
