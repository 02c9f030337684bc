#pragma once

#include "Kiln/base/TimeSpan.h"
#include "Kiln/tasks/Task.h"

#include <functional>
#include <memory>

namespace Quorvel::Kestrun {

// Runs the SDK's work on the main thread, in later frames. Of what is due in one frame the newest runs first.
class ISdkScheduler {
public:
    // What a call answers ends it. Letting go of the answer doesn't: an owner that may end earlier holds it
    // as a Kiln::Subscription.
    using Handle = std::shared_ptr<Kiln::IEnds>;

    virtual ~ISdkScheduler() = default;

    // These two may be called from any thread, and what they answer may be ended from any.
    virtual Handle ScheduleDelayed(std::function<void()> callback, Kiln::TimeSpan delay) = 0;
    // After a long gap it runs once, and next a full interval later.
    virtual Handle ScheduleRepeating(std::function<void()> callback, Kiln::TimeSpan interval,
                                     bool runImmediately) = 0;
    // Is cancelled by the token, and when there will be no more frames.
    virtual Kiln::Task<> DelayAsync(Kiln::TimeSpan delay, const Kiln::CancelToken& token = {}) = 0;
};

} // namespace Quorvel::Kestrun
