#pragma once

#include "Kiln/base/TimeSpan.h"

#include <string>
#include <utility>

namespace Quorvel {

// Names a piece of work, and the times above which it counts as slow. It doesn't measure anything: its times
// are 0, and Dispose writes nothing.
class TimeTracker {
public:
    // The tracker for work that isn't measured.
    static const TimeTracker OfflineTracker;

    TimeTracker() = default;
    TimeTracker(std::string label, int normalTimeMs, int criticalTimeMs, bool /*skipIfNormalTime*/,
                bool /*skipAutoLogging*/)
        : _label(std::move(label)), _normalTimeMs(normalTimeMs), _criticalTimeMs(criticalTimeMs) {}
    TimeTracker(std::string label, bool skipIfNormalTime, bool skipStartLog)
        : TimeTracker(std::move(label), 30, 60, skipIfNormalTime, skipStartLog) {}

    static TimeTracker Start(const std::string& /*label*/, bool /*skipIfNormalTime*/,
                             bool /*skipAutoLogging*/) {
        return OfflineTracker;
    }
    static TimeTracker Start(std::string label, int normalTimeMs, int criticalTimeMs, bool skipIfNormalTime,
                             bool skipAutoLogging) {
        return {std::move(label), normalTimeMs, criticalTimeMs, skipIfNormalTime, skipAutoLogging};
    }
    void Dispose() const {}

    double CurrentTimeMs() const { return 0; }
    std::string ToString() const { return _label + "\n" + GetColoredTime(Kiln::TimeSpan()); }

    // The time as rich text: white, yellow above the normal time, bold orange above the critical one.
    std::string GetColoredTime(Kiln::TimeSpan time) const {
        const double milliseconds = time.TotalSeconds() * 1000;
        if (milliseconds > _criticalTimeMs) return "<b><color=orange>" + time.ToString() + "</color></b>";
        if (milliseconds > _normalTimeMs) return "<color=yellow>" + time.ToString() + "</color>";
        return "<color=white>" + time.ToString() + "</color>";
    }

private:
    std::string _label;
    int _normalTimeMs = 0;
    int _criticalTimeMs = 0;
};

inline const TimeTracker TimeTracker::OfflineTracker;

} // namespace Quorvel
