#pragma once

#include <string>

namespace Quorvel {

// Marks a piece of work with a label and the times from which on it counts as slow, for builds that measure.
// This one doesn't.
class TimeTracker {
public:
    static TimeTracker Start(const std::string& /*label*/, int /*normalTimeMs*/, int /*criticalTimeMs*/,
                             bool /*skipIfNormalTime*/, bool /*skipAutoLogging*/) {
        return {};
    }
    void Dispose() const {}
};

} // namespace Quorvel
