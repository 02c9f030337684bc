#pragma once

#include <compare>
#include <cstdint>
#include <string>

namespace Kiln {

constexpr std::int64_t ticksPerSecond = 10'000'000;
constexpr std::int64_t ticksPerMinute = 60 * ticksPerSecond;
constexpr std::int64_t ticksPerHour = 60 * ticksPerMinute;
constexpr std::int64_t ticksPerDay = 24 * ticksPerHour;

// A length of time in ticks of 100 ns, which may be negative. Raises OverflowError beyond 29,000 years.
class TimeSpan {
public:
    constexpr TimeSpan() = default;
    constexpr explicit TimeSpan(std::int64_t ticks) : _ticks(ticks) {}

    // To the nearest tick.
    static TimeSpan FromSeconds(double seconds);
    static TimeSpan FromMilliseconds(double milliseconds) { return FromSeconds(milliseconds / 1000); }
    static TimeSpan FromMinutes(double minutes) { return FromSeconds(minutes * 60); }
    static TimeSpan FromHours(double hours) { return FromSeconds(hours * 3600); }
    static TimeSpan FromDays(double days) { return FromSeconds(days * 86400); }

    constexpr std::int64_t Ticks() const { return _ticks; }

    // The parts that a clock would show: 90 minutes are 1 hour and 30 minutes. All carry the span's sign.
    constexpr int Days() const { return static_cast<int>(_ticks / ticksPerDay); }
    constexpr int Hours() const { return static_cast<int>(_ticks / ticksPerHour % 24); }
    constexpr int Minutes() const { return static_cast<int>(_ticks / ticksPerMinute % 60); }
    constexpr int Seconds() const { return static_cast<int>(_ticks / ticksPerSecond % 60); }

    // The whole span in one unit: 90 minutes are 1.5 hours.
    constexpr double TotalHours() const { return static_cast<double>(_ticks) / ticksPerHour; }
    constexpr double TotalSeconds() const { return static_cast<double>(_ticks) / ticksPerSecond; }

    // Such as "09:00:00". Days and a fraction appear only if needed, as in "31.00:00:00" and
    // "00:00:01.5000000".
    std::string ToString() const;

    friend TimeSpan operator+(TimeSpan a, TimeSpan b);
    friend TimeSpan operator-(TimeSpan a, TimeSpan b);
    friend constexpr auto operator<=>(TimeSpan a, TimeSpan b) = default;

private:
    std::int64_t _ticks = 0;
};

} // namespace Kiln
