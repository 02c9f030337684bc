#include "ORBSDK.ContentManagement/downloads/DownloadSpeedValidator.h"

#include "Kiln/engine/Engine.h"

#include <utility>

namespace Quorvel {

static std::int64_t NowMs() {
    return static_cast<std::int64_t>(Kiln::Engine::Current().clock.MonotonicSeconds() * 1000);
}

void DownloadSpeedValidator::StartTracking() {
    if (!_trackedSince) _trackedSince = NowMs();
}

void DownloadSpeedValidator::StopTracking() {
    _trackedSince.reset();
    _history.clear();
    _downloadedBytes = 0;
}

void DownloadSpeedValidator::AppendDownloadStatus(const DownloadStatus& status,
                                                  const std::string& resourceKey) {
    const std::string previousKey = std::exchange(_lastResourceKey, resourceKey);
    const std::uint64_t previousBytes = std::exchange(_lastStatusBytes, status.DownloadedBytes);
    // A download that failed begins again.
    const bool goesOn = previousKey == resourceKey && previousBytes <= status.DownloadedBytes;
    const std::uint64_t bytes = status.DownloadedBytes - (goesOn ? previousBytes : 0);
    if (_trackedSince && bytes > 0) {
        _history.push_back({NowMs(), bytes});
        _downloadedBytes += bytes;
    }
    IsDownloadSpeedNormal(); // tells if it isn't
}

bool DownloadSpeedValidator::IsDownloadSpeedNormal() {
    const std::int64_t now = NowMs();
    if (!_trackedSince || now - *_trackedSince < LowSpeedTestTimeInMs) return true;
    while (!_history.empty() && _history.front().time < now - LowSpeedTestTimeInMs) {
        _downloadedBytes -= _history.front().bytes;
        _history.pop_front();
    }
    const auto kilobytes = static_cast<std::int64_t>(_downloadedBytes / 1024);
    if (kilobytes * 1000 >= LowSpeedTestKbThreshold * LowSpeedTestTimeInMs) return true;
    if (!_lastNotificationTime || now - *_lastNotificationTime >= LowSpeedNotificationCooldownMs) {
        _lastNotificationTime = now;
        _lowSpeedDetected.Publish(true);
    }
    return false;
}

} // namespace Quorvel
