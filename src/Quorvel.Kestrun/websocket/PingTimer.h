#pragma once

#include "Kiln/streams/Subscription.h"

#include <functional>

namespace Quorvel::Kestrun {

class ISdkScheduler;

// Calls a function if the server has sent no ping for too long.
class PingTimer {
public:
    PingTimer(int timeoutSeconds, std::function<void()> onPingTimeout, ISdkScheduler& scheduler)
        : _timeoutSeconds(timeoutSeconds), _onPingTimeout(std::move(onPingTimeout)), _scheduler(scheduler) {}

    // Starts the timer, or restarts it.
    void Reset();
    void Stop() { _scheduledTimeout.End(); }

private:
    int _timeoutSeconds;
    std::function<void()> _onPingTimeout;
    ISdkScheduler& _scheduler;
    Kiln::Subscription _scheduledTimeout;
};

} // namespace Quorvel::Kestrun
