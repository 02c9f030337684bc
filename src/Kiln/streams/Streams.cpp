#include "Kiln/streams/Property.h"

namespace Kiln {

Stream<std::int64_t> Timer(double seconds, IScheduler& scheduler) {
    return Stream<std::int64_t>::Create([seconds, &scheduler](const Observer<std::int64_t>& out) {
        return scheduler.After(seconds, [out] {
            out.Next(0);
            out.Complete();
        });
    });
}

Stream<std::int64_t> Timer(double firstAfter, double period, IScheduler& scheduler) {
    return Stream<std::int64_t>::Create([=, &scheduler](const Observer<std::int64_t>& out) {
        return scheduler.Every(firstAfter, period,
                               [count = std::int64_t(0), out]() mutable { out.Next(count++); });
    });
}

Stream<std::int64_t> Interval(double period, IScheduler& scheduler) {
    return Timer(period, period, scheduler);
}

} // namespace Kiln
