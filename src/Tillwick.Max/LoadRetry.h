#pragma once

#include "Kiln/streams/Scheduler.h"

#include <algorithm>
#include <array>
#include <functional>

namespace Quorvel::Tillwick {

// When an ad unit that had no ad is asked again: less and less.
class LoadRetry {
public:
    static constexpr std::array BackoffSeconds{2, 4, 8, 16, 32, 64};

    // Answers how many seconds it is until then.
    int Schedule(std::function<void()> load) {
        const int seconds = BackoffSeconds.at(std::min<std::size_t>(_failures++, BackoffSeconds.size() - 1));
        _timer = Kiln::MainThread().After(seconds, std::move(load));
        return seconds;
    }
    bool IsScheduled() const { return !_timer.Ended(); }
    int Failures() const { return _failures; }
    // There is an ad, or none is wanted.
    void Reset() {
        _failures = 0;
        _timer.End();
    }

private:
    int _failures = 0;
    Kiln::Subscription _timer;
};

} // namespace Quorvel::Tillwick
