#pragma once

#include "Kiln/base/TimeSpan.h"

#include <compare>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

namespace Kiln {

enum class DateTimeKind { Unspecified, Utc, Local };

// A date and time from year 1 to 9999, in ticks of 100 ns since the start of year 1. The kind says whether it
// is in UTC or local time, if that is known. Comparing and subtracting ignore the kind; the engine's Clock
// converts between both. A result outside these years raises an ArgumentError.
class DateTime {
public:
    static constexpr std::int64_t maxTicks = 3'155'378'975'999'999'999;
    static constexpr std::int64_t unixEpochTicks = 621'355'968'000'000'000;

    // The start of year 1, which stands for "no date".
    constexpr DateTime() = default;
    explicit DateTime(std::int64_t ticks, DateTimeKind kind = DateTimeKind::Unspecified);
    // Midnight at the start of the day. Add a TimeSpan for the time of day.
    DateTime(int year, int month, int day, DateTimeKind kind = DateTimeKind::Unspecified);

    constexpr std::int64_t Ticks() const { return _ticks; }
    constexpr DateTimeKind Kind() const { return _kind; }
    std::int64_t UnixMilliseconds() const { return (_ticks - unixEpochTicks) / (ticksPerSecond / 1000); }
    std::int64_t UnixSeconds() const { return (_ticks - unixEpochTicks) / ticksPerSecond; }

    int Year() const;
    int Month() const;
    int Day() const;
    int DaysInMonth() const;
    TimeSpan TimeOfDay() const { return TimeSpan(_ticks % ticksPerDay); }
    // Midnight of the same day.
    DateTime Date() const;

    // Writes "05/03/2024 14:07:09" (day first), the exact ISO 8601 form for the format "o", or a pattern of
    // yyyy, yy, M to MMMM, d, dd, HH, mm, ss, f to fffffff (fraction), 'quoted text' and punctuation.
    std::string ToString(std::string_view format = "") const;

    // Reads "05/03/2024 14:07:09" and ISO 8601. A text with a zone gives UTC. Parse raises FormatError.
    static DateTime Parse(std::string_view text);
    static std::optional<DateTime> TryParse(std::string_view text);
    // Reads the form that ToString writes for this pattern.
    static std::optional<DateTime> TryParse(std::string_view text, std::string_view pattern,
                                            DateTimeKind kind = DateTimeKind::Unspecified);

    friend DateTime operator+(DateTime date, TimeSpan span);
    friend DateTime operator-(DateTime date, TimeSpan span);
    friend TimeSpan operator-(DateTime a, DateTime b) { return TimeSpan(a._ticks - b._ticks); }
    friend constexpr auto operator<=>(DateTime a, DateTime b) { return a._ticks <=> b._ticks; }
    friend constexpr bool operator==(DateTime a, DateTime b) { return a._ticks == b._ticks; }

private:
    std::int64_t _ticks = 0;
    DateTimeKind _kind = DateTimeKind::Unspecified;
};

} // namespace Kiln
