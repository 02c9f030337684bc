#pragma once

#include "Kiln/base/TimeSpan.h"
#include "Kiln/tasks/Task.h"

#include <functional>
#include <memory>

namespace Quorvel::Kestrun {

// Runs callbacks later, on the main thread. Of those due in one frame, the newest runs first.
class ISdkScheduler {
public:
    // Ending the handle cancels the callback; dropping the handle doesn't. An owner that may be destroyed
    // before the callback runs holds the handle as a Kiln::Subscription.
    using Handle = std::shared_ptr<Kiln::IEnds>;

    virtual ~ISdkScheduler() = default;

    // Any thread may call these two, and end their handles.
    virtual Handle ScheduleDelayed(std::function<void()> callback, Kiln::TimeSpan delay) = 0;
    // If several intervals were missed, the callback runs once, and then again after a full interval.
    virtual Handle ScheduleRepeating(std::function<void()> callback, Kiln::TimeSpan interval,
                                     bool runImmediately) = 0;
    // Cancelled by the token, or when the scheduler is destroyed.
    virtual Kiln::Task<> DelayAsync(Kiln::TimeSpan delay, const Kiln::CancelToken& token = {}) = 0;
};

} // namespace Quorvel::Kestrun
