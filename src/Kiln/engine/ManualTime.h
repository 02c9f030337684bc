#pragma once

#include "Kiln/engine/Engine.h"

namespace Kiln {

// A time source that stands still until it is moved, for tests and for playing without a window.
class ManualTime {
public:
    // In units of 100 ns since year 1. The default is 1 March 2030 at noon.
    explicit ManualTime(std::int64_t utcTicks = 640'341'936'000'000'000) : _utcTicks(utcTicks) {}

    TimeSource Source() {
        return {[this] { return _seconds; }, [this] { return _utcTicks; },
                [this](std::int64_t) { return _localOffsetTicks; }};
    }

    std::int64_t UtcTicks() const { return _utcTicks; }
    void Advance(double seconds) {
        _seconds += seconds;
        _utcTicks += static_cast<std::int64_t>(seconds * 10'000'000);
    }

    // Changes the date but not the monotonic time, like setting the device's clock.
    void ShiftClock(double secondsAhead) {
        _utcTicks += static_cast<std::int64_t>(secondsAhead * 10'000'000);
    }

    // Moves the device to a time zone that is this many hours ahead of UTC, or behind it if negative.
    void SetZone(double hoursAhead) {
        _localOffsetTicks = static_cast<std::int64_t>(hoursAhead * ticksPerHour);
    }

    // Plays frames for this many seconds.
    void Play(Engine& engine, double seconds, double frameSeconds = 1.0 / 60) {
        // Half a frame of slack, so that rounding does not add one.
        for (double left = seconds; left > frameSeconds / 2; left -= frameSeconds) {
            Advance(frameSeconds);
            engine.RunFrame(frameSeconds);
        }
    }

private:
    double _seconds = 0;
    std::int64_t _utcTicks;
    std::int64_t _localOffsetTicks = 0;
};

} // namespace Kiln
