#pragma once

#include "Kiln/streams/Observer.h"
#include "Kiln/streams/Scheduler.h"

#include <concepts>
#include <memory>
#include <type_traits>
#include <vector>

namespace Kiln {

template <class T> class Stream;
template <class T> class ReadOnlyProperty;

// The plain stream type of what a function returns, which may be a property.
template <class F, class... Arguments>
using StreamFrom = Stream<typename std::invoke_result_t<F, Arguments...>::Element>;

// Where a stream's values come from.
template <class T> class ISource {
public:
    virtual ~ISource() = default;
    // Sends values to the observer until the subscription ends. It may send some before it returns.
    virtual Subscription Subscribe(Observer<T> observer) = 0;
};

// Values that arrive over time, then perhaps an error or the completion. A stream is a cheap handle. It does
// nothing until it is subscribed, and each subscription has a state of its own.
//
// Everything is synchronous: a subscriber runs inside the call that sets the value. What it throws reaches
// whoever made that call; what a function given to an operator throws is the stream's error, which ends it.
template <class T> class Stream {
public:
    using Element = T;

    // A stream that never sends anything.
    Stream() = default;
    explicit Stream(std::shared_ptr<ISource<T>> source) : _source(std::move(source)) {}

    // A stream made of a function that is called for each subscription.
    template <class Subscribe> static Stream Create(Subscribe subscribe);

    Subscription Subscribe(std::function<void(const T&)> next,
                           std::function<void(const std::exception_ptr&)> fail = nullptr,
                           std::function<void()> complete = nullptr) const;
    // Passes everything on to another observer.
    Subscription Subscribe(const Observer<T>& observer) const;

    // Each value as another one.
    template <class F> auto Map(F function) const -> Stream<std::decay_t<std::invoke_result_t<F, const T&>>>;
    // The values for which the test holds.
    template <class F> Stream Filter(F test) const;
    // Runs the function with each value before it is passed on.
    template <class F> Stream Do(F action) const;
    // A value only when it differs from the one before it.
    Stream Distinct() const;
    // Sends the value first, then the stream.
    Stream StartWith(T value) const;
    // The first values, then completes.
    Stream Take(int count) const;
    Stream First() const { return Take(1); }
    template <class F> Stream First(F test) const { return Filter(std::move(test)).Take(1); }
    Stream Skip(int count) const;
    // Ends at the first value of the other stream.
    template <class U> Stream TakeUntil(const Stream<U>& other) const;
    // Completes at the first value for which the test fails, which is not sent.
    template <class F> Stream TakeWhile(F test) const;
    // Each value together with the one before it, as function (previous, current).
    template <class F>
    auto Pairwise(F function) const -> Stream<std::decay_t<std::invoke_result_t<F, const T&, const T&>>>;
    // Folds the values as they come, and sends each result.
    template <class State, class F> Stream<State> Scan(State start, F function) const;
    // Follows the stream that the function makes of the newest value, and drops the one before.
    template <class F> StreamFrom<F, const T&> SwitchMap(F function) const;
    // Follows all the streams that the function makes.
    template <class F> StreamFrom<F, const T&> FlatMap(F function) const;
    // This stream, then the next one when it has completed.
    Stream Concat(const Stream& next) const;
    // On an error of this type, goes on with the stream that the function makes of it.
    template <class E = std::exception, class F> Stream Catch(F handle) const;
    // Runs the function once when a subscription fails, completes or is ended.
    Stream Finally(std::function<void()> action) const;
    // One subscription to the source for all subscribers, as long as there is one.
    Stream Share() const;

    // Each value later, by time or by whole frames.
    Stream Delay(double seconds, IScheduler& scheduler = MainThread()) const;
    Stream DelayFrames(int frames) const;
    // Subscribes later.
    Stream DelaySubscription(double seconds, IScheduler& scheduler = MainThread()) const;
    // Fails with a TimeoutError when no value, or no further value, has come in that time.
    Stream Timeout(double seconds, IScheduler& scheduler = MainThread()) const;
    // A value only when no other one follows it within the time.
    Stream Debounce(double seconds, IScheduler& scheduler = MainThread()) const;
    // The newest value at fixed intervals, if there is a new one.
    Stream Sample(double seconds, IScheduler& scheduler = MainThread()) const;
    // The values of each window of time as a list, empty ones too.
    Stream<std::vector<T>> Windows(double seconds, IScheduler& scheduler = MainThread()) const;

    // A property that follows this stream for as long as anybody holds it.
    ReadOnlyProperty<T> ToProperty() const;
    ReadOnlyProperty<T> ToProperty(T initial) const;

protected:
    std::shared_ptr<ISource<T>> _source;
};

// Streams made from nothing, and from several.

template <class T> Stream<T> Just(T value);
template <class T> Stream<T> Nothing();
template <class T> Stream<T> Failing(std::exception_ptr error);
// Makes the stream anew for each subscription.
template <class F> StreamFrom<F> Defer(F make);
template <class T> Stream<T> Merge(std::vector<Stream<T>> streams);
template <class T, std::derived_from<Stream<T>>... More>
Stream<T> Merge(const Stream<T>& first, const More&... more) {
    return Merge(std::vector<Stream<T>>{first, more...});
}

// Sends 0 once after the time.
Stream<std::int64_t> Timer(double seconds, IScheduler& scheduler = MainThread());
// Sends 0, 1, 2 ... first after one time, then at intervals.
Stream<std::int64_t> Timer(double firstAfter, double period, IScheduler& scheduler = MainThread());
Stream<std::int64_t> Interval(double period, IScheduler& scheduler = MainThread());
// Sends the frame's number in every frame, from the next one on.
Stream<std::int64_t> EveryFrame();
// Sends the frame's number once, that many frames later.
Stream<std::int64_t> AfterFrames(int frames);
inline Stream<std::int64_t> NextFrame() { return AfterFrames(1); }

} // namespace Kiln

#include "Kiln/streams/StreamOperators.h" // IWYU pragma: export
