#pragma once

#include "Kiln/streams/Subscription.h"

namespace Quorvel::Kestrun {

class ISdkScheduler;
class KestrunAnalytics;

// Sends the stored events at regular intervals.
class AnalyticsProcessLoop {
public:
    // An interval below one second counts as one second.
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
