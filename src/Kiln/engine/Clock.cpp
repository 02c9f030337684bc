#include "Kiln/engine/Clock.h"

#include <algorithm>
#include <chrono>
#include <ctime>

namespace Kiln {

namespace {

// Also counts while the device sleeps, unlike std::chrono::steady_clock.
double SystemMonotonic() {
    std::timespec now{};
    clock_gettime(CLOCK_BOOTTIME, &now);
    return static_cast<double>(now.tv_sec) + static_cast<double>(now.tv_nsec) * 1e-9;
}

std::int64_t SystemUtc() {
    const auto now = std::chrono::system_clock::now().time_since_epoch();
    return DateTime::unixEpochTicks + std::chrono::duration_cast<std::chrono::nanoseconds>(now).count() / 100;
}

std::int64_t SystemLocalOffset(std::int64_t utc) {
    const auto seconds = static_cast<std::time_t>((utc - DateTime::unixEpochTicks) / ticksPerSecond);
    std::tm local{};
    tzset(); // localtime_r alone would keep the zone in which the game started
    localtime_r(&seconds, &local);
    return local.tm_gmtoff * ticksPerSecond;
}

// Clamped, because near the ends of the calendar the zone's offset would lead out of it.
DateTime Nearest(std::int64_t ticks, DateTimeKind kind) {
    return DateTime(std::clamp<std::int64_t>(ticks, 0, DateTime::maxTicks), kind);
}

} // namespace

TimeSource TimeSource::System() { return {SystemMonotonic, SystemUtc, SystemLocalOffset}; }

DateTime Clock::ToLocal(DateTime date) const {
    if (date.Kind() == DateTimeKind::Local) return date;
    return Nearest(date.Ticks() + LocalOffsetTicks(date.Ticks()), DateTimeKind::Local);
}

DateTime Clock::ToUtc(DateTime date) const {
    if (date.Kind() == DateTimeKind::Utc) return date;
    // The offset depends on the UTC time, which isn't known yet. The first estimate uses the offset of the
    // day before, and the second one the offset at the first estimate.
    const auto early = date.Ticks() - LocalOffsetTicks(date.Ticks() - ticksPerDay);
    const auto late = date.Ticks() - LocalOffsetTicks(early);
    const bool isSkipped = LocalOffsetTicks(late) != LocalOffsetTicks(early);
    return Nearest(isSkipped ? early : late, DateTimeKind::Utc);
}

void Clock::BeginFrame(double seconds) {
    ++_frameCount;
    _unscaledFrameSeconds = seconds;
    _frameSeconds = seconds * _timeScale;
    _unscaledTime += _unscaledFrameSeconds;
    _time += _frameSeconds;
}

} // namespace Kiln
