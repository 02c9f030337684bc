/*
 * Judges the download speed by the bytes that arrived within the last LowSpeedTestTimeInMs. Status
 * reports carry running totals, which are turned into increments and stored with their time while
 * tracking is on. Each report also runs the speed check, which drops records that are too old and
 * sends a notice, limited by a cooldown, if the rest is too little.
 */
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
    _history.Clear();
}

void DownloadSpeedValidator::AppendDownloadStatus(const DownloadStatus& status,
                                                  const std::string& resourceKey) {
    const std::string previousKey = std::exchange(_lastDownloadedResourceKey, resourceKey);
    const std::uint64_t previousBytes = std::exchange(_lastStatusBytes, status.DownloadedBytes);
    // After a failure, DownloadedBytes begins at 0 again.
    const bool isSameDownload = previousKey == resourceKey && previousBytes <= status.DownloadedBytes;
    // Totals of 300 and then 500 for one key add 200. If 100 follows, the download has restarted,
    // and 100 is added.
    const std::uint64_t bytes = status.DownloadedBytes - (isSameDownload ? previousBytes : 0);
    if (_trackedSince && bytes > 0) _history.Add(NowMs(), bytes);
    IsDownloadSpeedNormal(); // may send LowDownloadSpeedDetected
}

bool DownloadSpeedValidator::IsDownloadSpeedNormal() {
    const std::int64_t now = NowMs();
    if (!_trackedSince || now - *_trackedSince < LowSpeedTestTimeInMs) return true;
    _history.FlushTillPeriod(LowSpeedTestTimeInMs, now);
    const auto kilobytes = static_cast<std::int64_t>(_history.DownloadedBytes() / 1024);
    // With the defaults, 20 * 600000 requires 12000 KB within ten minutes; 11999 KB count as low.
    if (kilobytes * 1000 >= LowSpeedTestKbThreshold * LowSpeedTestTimeInMs) return true;
    ShowLowSpeedNotification(now);
    return false;
}

void DownloadSpeedValidator::ShowLowSpeedNotification(std::int64_t now) {
    if (_lastNotificationTime && now - *_lastNotificationTime < LowSpeedNotificationCooldownMs) return;
    _lastNotificationTime = now;
    _lowSpeedDetected.Publish(true);
}

} // namespace Quorvel
