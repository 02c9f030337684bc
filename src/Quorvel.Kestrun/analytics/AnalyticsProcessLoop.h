#pragma once

#include "Kiln/streams/Subscription.h"

namespace Quorvel::Kestrun {

class ISdkScheduler;
class KestrunAnalytics;

// Has the events sent again and again.
class AnalyticsProcessLoop {
public:
    // The interval is at least a second.
    AnalyticsProcessLoop(KestrunAnalytics& analytics, ISdkScheduler& scheduler, int intervalSeconds);

    void Start();
    void Pause() { _processQueueSchedule.End(); }

private:
    KestrunAnalytics& _analytics;
    ISdkScheduler& _scheduler;
    int _processIntervalSeconds;
    Kiln::Subscription _processQueueSchedule;
};

} // namespace Quorvel::Kestrun
