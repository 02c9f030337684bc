#pragma once

#include "Kiln/base/DateTime.h"

#include <algorithm>
#include <atomic>
#include <cstdint>
#include <functional>

namespace Kiln {

// The clocks behind the game's time. Tests and the driver use their own.
struct TimeSource {
    std::function<double()> monotonicSeconds; // can't be set, and counts while the device sleeps
    std::function<std::int64_t()> utcTicks;   // in units of 100 ns since the start of year 1
    std::function<std::int64_t(std::int64_t utc)> localOffsetTicks; // local time minus UTC at that moment

    static TimeSource System();
};

// The game's time. Values that belong to a frame don't change until the next one.
class Clock {
public:
    explicit Clock(TimeSource source) : _source(std::move(source)) {}

    // Seconds of play, with and without the time scale. Both stop while the game is paused.
    double Time() const { return _time; }
    double UnscaledTime() const { return _unscaledTime; }
    double FrameSeconds() const { return _frameSeconds; }
    double UnscaledFrameSeconds() const { return _unscaledFrameSeconds; }
    std::int64_t FrameCount() const { return _frameCount; }
    void SetTimeScale(double scale) { _timeScale = scale; }

    // These also advance within a frame and while the game is paused. Any thread may read them.
    double MonotonicSeconds() const { return _source.monotonicSeconds() - _secondsBack; }
    std::int64_t UtcTicks() const {
        return _source.utcTicks() - static_cast<std::int64_t>(_secondsBack * ticksPerSecond);
    }
    // Local time minus UTC at that moment. If the device is set to a zone that doesn't exist, returns the
    // offset of the nearest one.
    std::int64_t LocalOffsetTicks(std::int64_t utc) const {
        return std::clamp(_source.localOffsetTicks(utc), -12 * ticksPerHour, easternmostOffsetTicks);
    }
    static constexpr std::int64_t easternmostOffsetTicks = 14 * ticksPerHour;

    // The current date, and conversions between UTC and local time. A date of unspecified kind counts as UTC
    // in ToLocal, and as local in ToUtc. If the clocks repeat a local time, ToUtc returns its first moment.
    // If they skip it, ToUtc returns the moment at which they would have shown it without the change.
    DateTime UtcNow() const { return DateTime(UtcTicks(), DateTimeKind::Utc); }
    DateTime LocalNow() const { return ToLocal(UtcNow()); }
    DateTime ToLocal(DateTime date) const;
    DateTime ToUtc(DateTime date) const;

    void BeginFrame(double seconds);
    // Sets the monotonic time and the date back by this many seconds, until called with 0. After the device
    // has slept, this lets the game pause as if the sleep had just begun.
    void SetBack(double seconds) { _secondsBack = seconds; }

private:
    TimeSource _source;
    std::atomic<double> _secondsBack = 0;
    double _time = 0;
    double _unscaledTime = 0;
    double _frameSeconds = 0;
    double _unscaledFrameSeconds = 0;
    double _timeScale = 1;
    std::int64_t _frameCount = 0;
};

} // namespace Kiln
