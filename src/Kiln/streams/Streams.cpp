#include "Kiln/base/Log.h"
#include "Kiln/streams/Property.h"

namespace Kiln {

void LogUnhandledStreamError(const std::exception_ptr& error) {
    LogError("a stream that nobody handles errors of", error);
}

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

template class PropertySource<bool>;
template class PropertySource<int>;
template class PropertySource<float>;
template class Receiver<bool>;
template class Receiver<int>;
template class Receiver<float>;
template class Receiver<std::int64_t>;

} // namespace Kiln
