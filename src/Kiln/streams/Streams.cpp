/*
 * Instantiates Core::MakeProperty for five value types and makes streams that send numbers when a
 * scheduler calls back.
 */
#include "Kiln/streams/Property.h"

namespace Kiln {

template Core::Source Core::MakeProperty(bool value, bool hasValue);
template Core::Source Core::MakeProperty(int value, bool hasValue);
template Core::Source Core::MakeProperty(float value, bool hasValue);
template Core::Source Core::MakeProperty(std::int64_t value, bool hasValue);
template Core::Source Core::MakeProperty(std::string value, bool hasValue);

// Sends a single 0 and completes; ending the subscription earlier cancels both.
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
        // The count belongs to one subscription, so each subscriber starts at 0.
        return scheduler.Every(firstAfter, period,
                               [count = std::int64_t(0), out]() mutable { out.Next(count++); });
    });
}

// The first value comes after one full period, not at once.
Stream<std::int64_t> Interval(double period, IScheduler& scheduler) {
    return Timer(period, period, scheduler);
}

} // namespace Kiln
