#pragma once

#include "Kiln/streams/Subscription.h"

#include <functional>

namespace Quorvel::Kestrun {

class ISdkScheduler;

// Calls back when the server has been silent for too long.
class PingTimer {
public:
    PingTimer(int timeoutSeconds, std::function<void()> onPingTimeout, ISdkScheduler& scheduler)
        : _timeoutSeconds(timeoutSeconds), _onPingTimeout(std::move(onPingTimeout)), _scheduler(scheduler) {}

    // The time begins anew.
    void Reset();
    void Stop() { _scheduledTimeout.End(); }

private:
    int _timeoutSeconds;
    std::function<void()> _onPingTimeout;
    ISdkScheduler& _scheduler;
    Kiln::Subscription _scheduledTimeout;
};

} // namespace Quorvel::Kestrun
