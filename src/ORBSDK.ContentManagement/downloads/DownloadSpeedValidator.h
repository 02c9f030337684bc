#pragma once

#include "Kiln/streams/Property.h"
#include "ORBSDK.ContentManagement/catalog/IContentSource.h"
#include "ORBSDK.ContentManagement/downloads/TrackingHistory.h"

#include <cstdint>
#include <optional>
#include <string>

namespace Quorvel {

// Measures the speed of downloads. The speed counts as normal until it has been measured for
// LowSpeedTestTimeInMs.
class DownloadSpeedValidator {
public:
    std::int64_t LowSpeedTestKbThreshold = 20; // per second
    std::int64_t LowSpeedTestTimeInMs = 10 * 60 * 1000;
    std::int64_t LowSpeedNotificationCooldownMs = 18 * 1000;

    void StartTracking();
    void StopTracking();
    // Must be called often during a download.
    void AppendDownloadStatus(const DownloadStatus& status, const std::string& resourceKey);

    bool IsDownloadSpeedNormal();
    // Sent repeatedly while the speed is low.
    Kiln::Stream<bool> LowDownloadSpeedDetected() const { return _lowSpeedDetected; }

private:
    void ShowLowSpeedNotification(std::int64_t now);

    std::optional<std::int64_t> _trackedSince; // in ms, like all times here
    std::optional<std::int64_t> _lastNotificationTime;
    TrackingHistory _history;
    std::string _lastDownloadedResourceKey;
    std::uint64_t _lastStatusBytes = 0;
    Kiln::Subject<bool> _lowSpeedDetected;
};

} // namespace Quorvel
