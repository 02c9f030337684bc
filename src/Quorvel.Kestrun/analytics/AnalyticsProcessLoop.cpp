#include "Quorvel.Kestrun/analytics/AnalyticsProcessLoop.h"

#include "Quorvel.Kestrun/analytics/KestrunAnalytics.h"
#include "Quorvel.Kestrun/core/ISdkScheduler.h"
#include "Quorvel.Kestrun/core/TaskExtensions.h"

#include <algorithm>

namespace Quorvel::Kestrun {

AnalyticsProcessLoop::AnalyticsProcessLoop(KestrunAnalytics& analytics, ISdkScheduler& scheduler,
                                           int intervalSeconds)
    : _analytics(analytics), _scheduler(scheduler), _processIntervalSeconds(std::max(1, intervalSeconds)) {}

void AnalyticsProcessLoop::Start() {
    if (!_processQueueSchedule.Ended()) return;
    _processQueueSchedule = Kiln::Subscription(_scheduler.ScheduleRepeating(
        [this] { TaskExtensions::Forget(_analytics.ProcessQueue(), "Analytics process queue loop failed"); },
        Kiln::TimeSpan::FromSeconds(_processIntervalSeconds), false));
}

} // namespace Quorvel::Kestrun
