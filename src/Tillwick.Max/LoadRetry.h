#pragma once

#include "Kiln/streams/Scheduler.h"

#include <algorithm>
#include <array>
#include <functional>

namespace Quorvel::Tillwick {

// Loads an ad again after a failure, at growing intervals.
class LoadRetry {
public:
    static constexpr std::array BackoffSeconds{2, 4, 8, 16, 32, 64};

    // Returns the number of seconds until the load.
    int Schedule(std::function<void()> load) {
        const int seconds = BackoffSeconds.at(std::min<std::size_t>(_failures++, BackoffSeconds.size() - 1));
        _timer = Kiln::MainThread().After(seconds, std::move(load));
        return seconds;
    }
    bool IsScheduled() const { return !_timer.Ended(); }
    int Failures() const { return _failures; }
    // Called when there is an ad, or none is wanted.
    void Reset() {
        _failures = 0;
        _timer.End();
    }

private:
    int _failures = 0;
    Kiln::Subscription _timer;
};

} // namespace Quorvel::Tillwick
