#pragma once

#include "Kiln/streams/Scheduler.h"

#include <algorithm>
#include <functional>

namespace Quorvel::Tillwick {

// When an ad unit that had no ad is asked again: after 2 seconds, then 4, and so on up to 64.
class LoadRetry {
public:
    // Answers how many seconds it is until then.
    int Schedule(std::function<void()> load) {
        const int seconds = 2 << std::min(_failures++, 5);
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
