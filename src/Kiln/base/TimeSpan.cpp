/*
 * Creates, adds, subtracts and prints time spans held as 64-bit ticks, with Checked raising an
 * OverflowError where a result doesn't fit.
 */
#include "Kiln/base/TimeSpan.h"

#include "Kiln/base/Error.h"

#include <cmath>
#include <fmt/format.h>

namespace Kiln {

namespace {

TimeSpan Checked(bool overflows, std::int64_t ticks) {
    if (overflows) throw OverflowError("The time span is too long.");
    return TimeSpan(ticks);
}

} // namespace

TimeSpan TimeSpan::FromSeconds(double seconds) {
    const double ticks = std::round(seconds * ticksPerSecond);
    // 2^63 is the first double above the range. A cast from outside the range would be undefined,
    // so it is made only if the value fits.
    const bool fits = std::abs(ticks) < 0x1p63; // also false for NaN
    return Checked(!fits, fits ? static_cast<std::int64_t>(ticks) : 0);
}

std::string TimeSpan::ToString() const {
    // Unsigned, because the lowest span has no positive counterpart.
    const auto ticks =
        _ticks < 0 ? 0 - static_cast<std::uint64_t>(_ticks) : static_cast<std::uint64_t>(_ticks);
    std::string text = _ticks < 0 ? "-" : "";
    // Days appear only from one full day on: 26 hours give "1.02:00:00".
    if (ticks >= ticksPerDay) text += fmt::format("{}.", ticks / ticksPerDay);
    text += fmt::format("{:02}:{:02}:{:02}", ticks / ticksPerHour % 24, ticks / ticksPerMinute % 60,
                        ticks / ticksPerSecond % 60);
    if (ticks % ticksPerSecond != 0) text += fmt::format(".{:07}", ticks % ticksPerSecond);
    return text;
}

TimeSpan operator+(TimeSpan a, TimeSpan b) {
    std::int64_t ticks = 0;
    // Signed overflow is undefined in C++, so the built-in function does the addition and reports
    // whether the result fits.
    const bool overflows = __builtin_add_overflow(a._ticks, b._ticks, &ticks);
    return Checked(overflows, ticks);
}

TimeSpan operator-(TimeSpan a, TimeSpan b) {
    std::int64_t ticks = 0;
    const bool overflows = __builtin_sub_overflow(a._ticks, b._ticks, &ticks);
    return Checked(overflows, ticks);
}

} // namespace Kiln
