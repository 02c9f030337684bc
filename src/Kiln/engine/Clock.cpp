#include "Kiln/engine/Clock.h"

#include <chrono>
#include <ctime>

namespace Kiln {

namespace {

constexpr std::int64_t ticksPerSecond = 10'000'000;
constexpr std::int64_t unixEpochTicks = 621'355'968'000'000'000;

double SystemMonotonic() {
    return std::chrono::duration<double>(std::chrono::steady_clock::now().time_since_epoch()).count();
}

std::int64_t SystemUtc() {
    const auto now = std::chrono::system_clock::now().time_since_epoch();
    return unixEpochTicks + std::chrono::duration_cast<std::chrono::nanoseconds>(now).count() / 100;
}

std::int64_t SystemLocalOffset(std::int64_t utc) {
    const auto seconds = static_cast<std::time_t>((utc - unixEpochTicks) / ticksPerSecond);
    std::tm local{};
    localtime_r(&seconds, &local);
    return local.tm_gmtoff * ticksPerSecond;
}

} // namespace

TimeSource TimeSource::System() {
    return {SystemMonotonic, SystemUtc, SystemLocalOffset};
}

void Clock::BeginFrame(double seconds) {
    ++_frameCount;
    _unscaledFrameSeconds = seconds;
    _frameSeconds = seconds * _timeScale;
    _unscaledTime += _unscaledFrameSeconds;
    _time += _frameSeconds;
}

} // namespace Kiln
