#pragma once

#include "Kiln/streams/Operators.h"

#include <concepts>
#include <cstdint>

namespace Kiln {

template <class T> class ReadOnlyProperty;

// Where a source sends its values: a handle to the receiver, cheap to copy into functions.
template <class T> class Observer {
public:
    explicit Observer(Core::Target receiver) : _receiver(std::move(receiver)) {}

    void Next(const T& value) const { _receiver->Next(&value); }
    void Fail(const std::exception_ptr& error) const { _receiver->Fail(error); }
    void Complete() const { _receiver->Complete(); }
    bool Ended() const { return _receiver->Ended(); }
    const Core::Target& Receiver() const { return _receiver; }

private:
    Core::Target _receiver;
};

namespace Core {

template <class T> const T& As(const void* value) { return *static_cast<const T*>(value); }
template <class T> Boxed Box(const void* value) { return std::make_shared<const T>(As<T>(value)); }

} // namespace Core

// Values that arrive over time, then perhaps an error or the completion. A stream is a cheap handle. It does
// nothing before it has a subscriber, and each subscription has its own state.
//
// Everything is synchronous: a subscriber runs inside the call that sets the value. What it throws is logged,
// and affects neither that call nor other subscribers. If a function given to an operator throws, the stream
// fails with that error.
//
// The operators are implemented in Operators.cpp, for values of any type. Here they only get the type.
template <class T> class Stream {
public:
    using Element = T;

    // A stream that never sends anything.
    Stream() = default;
    explicit Stream(Core::Source source) : _source(std::move(source)) {}
    const Core::Source& Origin() const { return _source; }

    // Makes a stream from a function that is called for each subscription and gets the observer to send to.
    template <class F> static Stream Create(F subscribe) {
        return Stream(Core::FromFunction([subscribe = std::move(subscribe)](const Core::Target& out) {
            return subscribe(Observer<T>(out));
        }));
    }

    template <class F>
    Subscription Subscribe(F next, Function<void(const std::exception_ptr&)> fail = nullptr,
                           Function<void()> complete = nullptr) const {
        return Core::Connect(
            _source, [next = std::move(next)](const void* value) mutable { next(Core::As<T>(value)); },
            std::move(fail), std::move(complete));
    }
    // Passes everything on to another observer.
    Subscription Subscribe(const Observer<T>& observer) const {
        return Core::PassOn(_source, observer.Receiver());
    }

    template <class F> auto Map(F function) const {
        using U = std::decay_t<decltype(function(std::declval<const T&>()))>;
        return Stream<U>(Core::Through(
            _source, [function = std::move(function)](const void* value, Core::Receiver& out) mutable {
                const U result = function(Core::As<T>(value));
                out.Next(&result);
            }));
    }
    // The values for which the test holds.
    template <class F> Stream Filter(F test) const {
        return Stream(
            Core::Through(_source, [test = std::move(test)](const void* value, Core::Receiver& out) mutable {
                if (test(Core::As<T>(value))) out.Next(value);
            }));
    }
    // Runs the function with each value before it is passed on.
    template <class F> Stream Do(F action) const {
        return Stream(Core::Through(
            _source, [action = std::move(action)](const void* value, Core::Receiver& out) mutable {
                action(Core::As<T>(value));
                out.Next(value);
            }));
    }
    // Leaves out each value that equals the one before it.
    Stream Distinct() const {
        return Stream(Core::Through(
            _source, [last = T(), isFirst = true](const void* value, Core::Receiver& out) mutable {
                if (!std::exchange(isFirst, false) && last == Core::As<T>(value)) return;
                last = Core::As<T>(value);
                out.Next(value);
            }));
    }
    // Sends the value first, then the stream.
    Stream StartWith(const T& value) const { return Stream(Core::StartWith(_source, Core::Box<T>(&value))); }
    // Completes after this many values.
    Stream Take(int count) const { return Stream(Core::Take(_source, count)); }
    Stream First() const { return Take(1); }
    template <class F> Stream First(F test) const { return Filter(std::move(test)).Take(1); }
    Stream Skip(int count) const { return Stream(Core::Skip(_source, count)); }
    // Completes at the first value of the other stream.
    template <class U> Stream TakeUntil(const Stream<U>& other) const {
        return Stream(Core::TakeUntil(_source, other.Origin()));
    }
    // Completes at the first value for which the test fails, which is not sent.
    template <class F> Stream TakeWhile(F test) const {
        return Stream(
            Core::Through(_source, [test = std::move(test)](const void* value, Core::Receiver& out) mutable {
                test(Core::As<T>(value)) ? out.Next(value) : out.Complete();
            }));
    }
    // Each value together with the one before it, as a pair or combined by function(previous, current).
    auto Pairwise() const {
        return Pairwise([](const T& previous, const T& current) { return std::pair(previous, current); });
    }
    template <class F> auto Pairwise(F function) const {
        using U = std::decay_t<decltype(function(std::declval<const T&>(), std::declval<const T&>()))>;
        return Stream<U>(Core::Through(_source, [last = T(), isFirst = true, function = std::move(function)](
                                                    const void* value, Core::Receiver& out) mutable {
            const T previous = std::exchange(last, Core::As<T>(value));
            if (std::exchange(isFirst, false)) return;
            const U result = function(previous, Core::As<T>(value));
            out.Next(&result);
        }));
    }
    // Folds the values as they come, and sends each result.
    template <class State, class F> Stream<State> Scan(State start, F function) const {
        return Stream<State>(
            Core::Through(_source, [state = std::move(start), function = std::move(function)](
                                       const void* value, Core::Receiver& out) mutable {
                const State result = function(state, Core::As<T>(value));
                state = result;
                out.Next(&result);
            }));
    }
    // Follows the stream that the function makes from the newest value, and ends the one before.
    template <class F> auto SwitchMap(F function) const {
        using U = typename decltype(function(std::declval<const T&>()))::Element;
        return Stream<U>(Core::SwitchMap(_source, [function = std::move(function)](const void* value) {
            return function(Core::As<T>(value)).Origin();
        }));
    }
    // Follows all the streams that the function makes from the values.
    template <class F> auto FlatMap(F function) const {
        using U = typename decltype(function(std::declval<const T&>()))::Element;
        return Stream<U>(Core::FlatMap(_source, [function = std::move(function)](const void* value) {
            return function(Core::As<T>(value)).Origin();
        }));
    }
    // This stream, then the next one when it has completed.
    Stream Concat(const Stream& next) const { return Stream(Core::Concat(_source, next._source)); }
    // After an error of this type, continues with the stream that the function makes from it.
    template <class E = std::exception, class F> Stream Catch(F handle) const {
        return Stream(Core::Catch(
            _source, [handle = std::move(handle)](const std::exception_ptr& error) -> Core::Source {
                try {
                    std::rethrow_exception(error);
                } catch (const E& caught) {
                    return handle(caught).Origin();
                } catch (...) {
                    return nullptr;
                }
            }));
    }
    // All subscribers share one subscription to the source, which ends with the last of them.
    Stream Share() const { return Stream(Core::Share(_source)); }

    // Sends each value later, by seconds or by whole frames.
    Stream Delay(double seconds, IScheduler& scheduler = MainThread()) const {
        return Stream(Core::Delay(_source, seconds, scheduler, Core::Box<T>));
    }
    Stream DelayFrames(int frames) const { return Stream(Core::DelayFrames(_source, frames, Core::Box<T>)); }
    // Subscribes to the source later.
    Stream DelaySubscription(double seconds, IScheduler& scheduler = MainThread()) const {
        return Stream(Core::DelaySubscription(_source, seconds, scheduler));
    }
    // Sends a value only if no other one follows within this time.
    Stream Debounce(double seconds, IScheduler& scheduler = MainThread()) const {
        return Stream(Core::Debounce(_source, seconds, scheduler, Core::Box<T>));
    }

    // A property that follows this stream for as long as it has handles or subscribers.
    ReadOnlyProperty<T> ToProperty() const;
    ReadOnlyProperty<T> ToProperty(T initial) const;

protected:
    Core::Source _source;
};

// New streams, and several merged into one.

template <class T> Stream<T> Just(const T& value) { return Stream<T>(Core::Just(Core::Box<T>(&value))); }
template <class T> Stream<T> Nothing() { return Stream<T>(Core::Nothing()); }
template <class T> Stream<T> Failing(const std::exception_ptr& error) {
    return Stream<T>(Core::Failing(error));
}
// Calls the function for each subscription, to make its stream.
template <class F> auto Defer(F make) {
    using T = typename decltype(make())::Element;
    return Stream<T>(Core::Defer([make = std::move(make)] { return make().Origin(); }));
}
template <class T> Stream<T> Merge(const std::vector<Stream<T>>& streams) {
    std::vector<Core::Source> sources;
    for (const auto& stream : streams)
        sources.push_back(stream.Origin());
    return Stream<T>(Core::Merge(std::move(sources)));
}
template <class T, std::derived_from<Stream<T>>... More>
Stream<T> Merge(const Stream<T>& first, const More&... more) {
    return Stream<T>(Core::Merge({first.Origin(), more.Origin()...}));
}

// Sends 0 once, after this many seconds.
Stream<std::int64_t> Timer(double seconds, IScheduler& scheduler = MainThread());
// Sends 0, 1, 2 ... The first comes after firstAfter seconds, each further one after another period.
Stream<std::int64_t> Timer(double firstAfter, double period, IScheduler& scheduler = MainThread());
Stream<std::int64_t> Interval(double period, IScheduler& scheduler = MainThread());
// Sends the frame's number in every frame, from the next one on.
Stream<std::int64_t> EveryFrame();
// Sends the frame's number once, that many frames later.
Stream<std::int64_t> AfterFrames(int frames);
inline Stream<std::int64_t> NextFrame() { return AfterFrames(1); }

} // namespace Kiln

#include "Kiln/streams/Property.h" // IWYU pragma: export
