#pragma once

#include <cstdint>
#include <deque>

namespace Quorvel {

// Counts the bytes that arrived recently. All times are in ms.
class TrackingHistory {
public:
    std::uint64_t DownloadedBytes() const { return _downloadedBytes; }
    void Add(std::int64_t time, std::uint64_t bytes) {
        _history.push_back({time, bytes});
        _downloadedBytes += bytes;
    }
    // Removes the records from before this window.
    void FlushTillPeriod(std::int64_t window, std::int64_t now) {
        while (!_history.empty() && _history.front().Time < now - window) {
            _downloadedBytes -= _history.front().DownloadedBytes;
            _history.pop_front();
        }
    }
    void Clear() { *this = {}; }

private:
    struct TrackingRecord {
        std::int64_t Time;
        std::uint64_t DownloadedBytes;
    };

    std::deque<TrackingRecord> _history;
    std::uint64_t _downloadedBytes = 0; // of all records
};

} // namespace Quorvel
