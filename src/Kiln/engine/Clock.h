#pragma once

#include "Kiln/base/DateTime.h"

#include <atomic>
#include <cstdint>
#include <functional>

namespace Kiln {

// Where all time comes from. Tests and the driver put their own in its place.
struct TimeSource {
    std::function<double()> monotonicSeconds; // nobody can set them, and they count while the device sleeps
    std::function<std::int64_t()> utcTicks;   // 100 ns since the start of year 1
    std::function<std::int64_t(std::int64_t utc)> localOffsetTicks; // local time minus UTC at that moment

    static TimeSource System();
};

// The game's time. What belongs to a frame stands still within it.
class Clock {
public:
    explicit Clock(TimeSource source) : _source(std::move(source)) {}

    // Seconds of play, at the game's speed and at real speed. Both stand while the game is paused.
    double Time() const { return _time; }
    double UnscaledTime() const { return _unscaledTime; }
    double FrameSeconds() const { return _frameSeconds; }
    double UnscaledFrameSeconds() const { return _unscaledFrameSeconds; }
    std::int64_t FrameCount() const { return _frameCount; }
    void SetTimeScale(double scale) { _timeScale = scale; }

    // These run on, within the frame and while the game is paused. Any thread may ask for them.
    double MonotonicSeconds() const { return _source.monotonicSeconds() - _secondsBack; }
    std::int64_t UtcTicks() const {
        return _source.utcTicks() - static_cast<std::int64_t>(_secondsBack * ticksPerSecond);
    }
    std::int64_t LocalOffsetTicks(std::int64_t utc) const { return _source.localOffsetTicks(utc); }

    // The present as a date, and dates from one kind of clock to the other: ToLocal takes a date of
    // unspecified kind for UTC, ToUtc takes it for a local one.
    DateTime UtcNow() const { return DateTime(UtcTicks(), DateTimeKind::Utc); }
    DateTime LocalNow() const { return ToLocal(UtcNow()); }
    DateTime ToLocal(DateTime date) const;
    DateTime ToUtc(DateTime date) const;

    void BeginFrame(double seconds);
    // It is so many seconds ago, until told 0: for what should have been done before the device fell asleep.
    void StandBack(double seconds) { _secondsBack = seconds; }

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
