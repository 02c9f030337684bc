/*
 * Holds the bodies of the Stream templates that build one stream out of others. Building stores
 * only a function and copies of the source handles; the work starts at Subscribe, which travels
 * back to the first source, while values, errors and completions come forward through the
 * observers. State such as counters and last values is made anew in each subscription. Operators
 * that run several subscriptions gather them in one Subscriptions list and return it through
 * Detail::Together. Schedulers are kept by reference, so they must outlive the streams that use
 * them and their subscriptions.
 */
#pragma once

#include "Kiln/base/Error.h"
#include "Kiln/streams/Stream.h"

#include <optional>

// How the operators of Stream work. Each one subscribes to its source with functions that pass on to the
// observer; Receiver sees to it that nothing passes after an end.
namespace Kiln {

namespace Detail {

// Turns a plain function into a source. The same stored function runs for each subscriber, so
// whatever must not be shared between subscribers has to be created inside it, not captured by it.
template <class T, class F> class FunctionSource final : public ISource<T> {
public:
    explicit FunctionSource(F subscribe) : _subscribe(std::move(subscribe)) {}
    Subscription Subscribe(Observer<T> observer) override { return _subscribe(std::move(observer)); }

private:
    F _subscribe;
};

// Passes errors and the completion on to an observer of another type.
template <class U> auto FailTo(const Observer<U>& out) {
    // Captures a copy of the observer, because the returned function is stored by the subscription
    // and outlives this call.
    return [out](const std::exception_ptr& error) { out.Fail(error); };
}
template <class U> auto CompleteTo(const Observer<U>& out) {
    return [out] { out.Complete(); };
}

// Several subscriptions as one.
inline Subscription Together(std::shared_ptr<Subscriptions> subscriptions) {
    // The function owns the list, so it lives as long as this subscription does. Operators whose
    // callbacks add to the list later hold it weakly and find it gone after the end.
    return Subscription(std::function<void()>([subscriptions] { subscriptions->End(); }));
}

} // namespace Detail

// Hides the type of the function behind ISource, so that differently built streams of T have the
// same type. The function must return the Subscription that stops its work, or an empty one if
// nothing is left to stop.
template <class T> template <class Subscribe> Stream<T> Stream<T>::Create(Subscribe subscribe) {
    return Stream(std::make_shared<Detail::FunctionSource<T, Subscribe>>(std::move(subscribe)));
}

template <class T>
Subscription Stream<T>::Subscribe(std::function<void(const T&)> next,
                                  std::function<void(const std::exception_ptr&)> fail,
                                  std::function<void()> complete) const {
    // A handle without a source gives an empty subscription, and none of the three functions is
    // called.
    if (!_source) return {};
    const auto source = _source; // a value sent at once may end this handle
    const auto receiver =
        std::make_shared<Receiver<T>>(std::move(next), std::move(fail), std::move(complete));
    Subscription subscription(receiver); // ends the receiver should its first value throw
    // Keep gets the subscription only after the source's Subscribe has returned. By then the
    // source may already have sent values or even its end, so the receiver must cope with both
    // orders.
    receiver->Keep(source->Subscribe(Observer<T>(receiver)));
    return subscription;
}

// Goes through the other overload, which puts a new Receiver in front of the observer. An operator
// can therefore subscribe the same observer to a second stream after the first has ended, as
// Concat and Catch do.
template <class T> Subscription Stream<T>::Subscribe(const Observer<T>& observer) const {
    return Subscribe([observer](const T& value) { observer.Next(value); }, Detail::FailTo(observer),
                     Detail::CompleteTo(observer));
}

template <class T>
template <class F>
auto Stream<T>::Map(F function) const -> Stream<std::decay_t<std::invoke_result_t<F, const T&>>> {
    using U = std::decay_t<std::invoke_result_t<F, const T&>>;
    // Copies the handle, not the values: the new stream keeps its source alive even when the
    // handle on which Map was called is gone.
    return Stream<U>::Create([source = *this, function = std::move(function)](const Observer<U>& out) {
        return source.Subscribe([function, out](const T& value) { out.Try([&] { return function(value); }); },
                                Detail::FailTo(out), Detail::CompleteTo(out));
    });
}

template <class T> template <class F> Stream<T> Stream<T>::Filter(F test) const {
    return Create([source = *this, test = std::move(test)](const Observer<T>& out) {
        return source.Subscribe(
            [test, out](const T& value) {
                bool passes = false;
                try {
                    passes = test(value);
                } catch (...) {
                    // Needs no return: passes is still false here, so the value that made the test
                    // throw is not sent on.
                    out.Fail(std::current_exception());
                }
                if (passes) out.Next(value);
            },
            Detail::FailTo(out), Detail::CompleteTo(out));
    });
}

// Built on Map, so an error thrown by the action takes the same way as one thrown by a mapping
// function. The action sees the value before the observer does, and the observer gets a copy.
template <class T> template <class F> Stream<T> Stream<T>::Do(F action) const {
    return Map([action = std::move(action)](const T& value) {
        action(value);
        return value;
    });
}

// Compares only with the value just before, not with all earlier ones: 1, 1, 2, 1 gives 1, 2, 1.
// The first value passes because last is still empty.
template <class T> Stream<T> Stream<T>::Distinct() const {
    return Create([source = *this](const Observer<T>& out) {
        return source.Subscribe(
            [last = std::optional<T>(), out](const T& value) mutable {
                if (last && *last == value) return;
                // Stored before sending, so that an equal value that the observer brings about
                // during Next is already recognised as a repeat.
                last = value;
                out.Next(value);
            },
            Detail::FailTo(out), Detail::CompleteTo(out));
    });
}

template <class T> Stream<T> Stream<T>::StartWith(T value) const {
    return Create([source = *this, value = std::move(value)](const Observer<T>& out) {
        // Sent before the source is subscribed, so it comes first even if the source sends values
        // at once.
        out.Next(value);
        return source.Subscribe(out);
    });
}

template <class T> Stream<T> Stream<T>::Take(int count) const {
    // Without this a count of 0 would complete only when the source does, since the completion
    // below hangs on a value that brings left to 0.
    if (count <= 0) return Nothing<T>();
    return Create([source = *this, count](const Observer<T>& out) {
        return source.Subscribe(
            [left = count, out](const T& value) mutable {
                if (left <= 0) return; // a nested value after the last one
                // Counts and decides before sending, because Next may bring a nested value. With
                // Take(2), a second value nested in the first brings left from 1 to 0 and
                // completes; the outer call still has last as false and does not complete again.
                const bool last = --left == 0;
                out.Next(value);
                if (last) out.Complete();
            },
            Detail::FailTo(out), Detail::CompleteTo(out));
    });
}

template <class T> Stream<T> Stream<T>::Skip(int count) const {
    return Create([source = *this, count](const Observer<T>& out) {
        return source.Subscribe(
            [left = count, out](const T& value) mutable {
                // Skip(2) drops two values while left goes from 2 to 0, then passes the rest. A
                // count of 0 or less drops nothing.
                if (left > 0) {
                    --left;
                    return;
                }
                out.Next(value);
            },
            Detail::FailTo(out), Detail::CompleteTo(out));
    });
}

template <class T> template <class U> Stream<T> Stream<T>::TakeUntil(const Stream<U>& other) const {
    return Create([source = *this, other](const Observer<T>& out) {
        const auto both = std::make_shared<Subscriptions>();
        // Subscribed before the source, so that a value which other sends at once ends the result
        // before the source starts. Only a value or an error of other counts: no function is given
        // for its completion, so the source runs on after it.
        both->Add(other.Subscribe([out](const U&) { out.Complete(); }, Detail::FailTo(out)));
        if (!out.Ended()) both->Add(source.Subscribe(out));
        return Detail::Together(both);
    });
}

template <class T> template <class F> Stream<T> Stream<T>::TakeWhile(F test) const {
    return Create([source = *this, test = std::move(test)](const Observer<T>& out) {
        return source.Subscribe(
            [test, out](const T& value) {
                bool goesOn = false;
                try {
                    goesOn = test(value);
                } catch (...) {
                    out.Fail(std::current_exception());
                    // Must return here: goesOn is still false, and going on would treat the error
                    // as an ordinary stop and call Complete.
                    return;
                }
                // The value that fails the test is not sent; it only ends the stream. With a test
                // for less than 3, the values 1, 2, 3, 1 give 1, 2 and the completion.
                goesOn ? out.Next(value) : out.Complete();
            },
            Detail::FailTo(out), Detail::CompleteTo(out));
    });
}

template <class T>
template <class F>
auto Stream<T>::Pairwise(F function) const
    -> Stream<std::decay_t<std::invoke_result_t<F, const T&, const T&>>> {
    using U = std::decay_t<std::invoke_result_t<F, const T&, const T&>>;
    return Stream<U>::Create([source = *this, function = std::move(function)](const Observer<U>& out) {
        return source.Subscribe(
            [last = std::optional<T>(), function, out](const T& value) mutable {
                // Stores the new value before calling the function, so a nested value is paired
                // with this one. The first value has no predecessor and gives nothing: 1, 4, 9
                // with a function that subtracts the first from the second gives 3, 5.
                const auto previous = std::exchange(last, value);
                if (previous) out.Try([&] { return function(*previous, value); });
            },
            Detail::FailTo(out), Detail::CompleteTo(out));
    });
}

template <class T>
template <class State, class F>
Stream<State> Stream<T>::Scan(State start, F function) const {
    return Stream<State>::Create([source = *this, start = std::move(start),
                                  function = std::move(function)](const Observer<State>& out) {
        return source.Subscribe(
            [state = start, function, out](const T& value) mutable {
                // Sends a copy of the state after each step, but never start by itself: adding up
                // 1, 2, 3 from 0 gives 1, 3, 6. If the function throws, the assignment does not
                // happen.
                out.Try([&] { return state = function(state, value); });
            },
            Detail::FailTo(out), Detail::CompleteTo(out));
    });
}

namespace Detail {

// Makes a stream of a value; an error in making it goes to the observer and gives nothing.
template <class U, class F, class T>
std::optional<Stream<U>> TryMake(const F& function, const T& value, const Observer<U>& out) {
    try {
        return function(value);
    } catch (...) {
        out.Fail(std::current_exception());
        return std::nullopt;
    }
}

} // namespace Detail

template <class T> template <class F> StreamFrom<F, const T&> Stream<T>::SwitchMap(F function) const {
    using U = typename std::invoke_result_t<F, const T&>::Element;
    // Shared by the callbacks of the source and of the inner streams. The result completes when
    // both flags are set, whichever comes last; innerDone begins as true so that a source that
    // ends without a value completes the result at once.
    struct State {
        Subscription inner;
        std::uint64_t newest = 0; // the number of the inner stream that counts
        bool outerDone = false;
        bool innerDone = true;
    };
    return Stream<U>::Create([source = *this, function = std::move(function)](const Observer<U>& out) {
        const auto state = std::make_shared<State>();
        const auto both = std::make_shared<Subscriptions>();
        // Ends whichever inner stream is current at that moment, since it looks into the state
        // only when it runs.
        both->Add(Subscription([state] { state->inner.End(); }));
        both->Add(source.Subscribe(
            [state, function, out](const T& value) {
                // Gives each inner stream a number to compare with newest. If the first value's
                // stream has number 1 and a second value raises newest to 2, whatever stream 1
                // still sends is dropped, including its error and completion.
                const auto number = ++state->newest;
                const auto stream = Detail::TryMake<U>(function, value, out);
                if (!stream || state->newest != number) return; // making it may bring a newer one
                // Set before subscribing, because the inner stream may complete at once. Set
                // afterwards, it would overwrite that completion and the result would wait for an
                // end that has already passed.
                state->innerDone = false;
                state->inner.End();
                auto inner = stream->Subscribe(
                    [state, number, out](const U& each) {
                        if (state->newest == number) out.Next(each);
                    },
                    [state, number, out](const std::exception_ptr& error) {
                        if (state->newest == number) out.Fail(error);
                    },
                    [state, number, out] {
                        if (state->newest != number) return;
                        state->innerDone = true;
                        if (state->outerDone) out.Complete();
                    });
                // A value sent at once may already have brought the next stream, or the end.
                if (state->newest == number && !out.Ended()) state->inner = std::move(inner);
            },
            Detail::FailTo(out),
            [state, out] {
                state->outerDone = true;
                if (state->innerDone) out.Complete();
            }));
        return Detail::Together(both);
    });
}

template <class T> template <class F> StreamFrom<F, const T&> Stream<T>::FlatMap(F function) const {
    using U = typename std::invoke_result_t<F, const T&>::Element;
    return Stream<U>::Create([source = *this, function = std::move(function)](const Observer<U>& out) {
        const auto all = std::make_shared<Subscriptions>();
        // Counts the source and the inner streams that still run. Two values raise it from 1 to 3;
        // the end of the source and of both inner streams brings it back to 0, and only then does
        // the result complete.
        const auto running = std::make_shared<int>(1); // the source itself
        const auto oneDone = [running, out] {
            if (--*running == 0) out.Complete();
        };
        // The list must not hold itself through the functions that it owns.
        const std::weak_ptr<Subscriptions> list = all;
        all->Add(source.Subscribe(
            [list, running, function, out, oneDone](const T& value) {
                const auto stream = Detail::TryMake<U>(function, value, out);
                if (!stream) return;
                // Counted before subscribing: an inner stream that completes at once would
                // otherwise bring the count from 1 to 0 and complete the result while the source
                // still runs.
                ++*running;
                auto inner =
                    stream->Subscribe([out](const U& each) { out.Next(each); }, Detail::FailTo(out), oneDone);
                // If the list is gone or has ended, the inner subscription is destroyed instead of
                // kept, and that ends it.
                if (const auto subscriptions = list.lock()) subscriptions->Add(std::move(inner));
            },
            Detail::FailTo(out), oneDone));
        return Detail::Together(all);
    });
}

// Subscribes to next only when this stream completes, so values that next sends before then can be
// missed. An error of the first stream goes to the observer, and next is not subscribed.
template <class T> Stream<T> Stream<T>::Concat(const Stream& next) const {
    return Create([source = *this, next](const Observer<T>& out) {
        const auto both = std::make_shared<Subscriptions>();
        const std::weak_ptr<Subscriptions> list = both;
        both->Add(source.Subscribe([out](const T& value) { out.Next(value); }, Detail::FailTo(out),
                                   [list, next, out] {
                                       auto second = next.Subscribe(out);
                                       if (const auto subscriptions = list.lock())
                                           subscriptions->Add(std::move(second));
                                   }));
        return Detail::Together(both);
    });
}

template <class T> template <class E, class F> Stream<T> Stream<T>::Catch(F handle) const {
    return Create([source = *this, handle = std::move(handle)](const Observer<T>& out) {
        const auto both = std::make_shared<Subscriptions>();
        const std::weak_ptr<Subscriptions> list = both;
        both->Add(source.Subscribe([out](const T& value) { out.Next(value); },
                                   [list, handle, out](const std::exception_ptr& error) {
                                       // Stays empty when the error is not an E or when the
                                       // handler itself throws; in both cases the observer has
                                       // already been given the failure.
                                       std::optional<Stream> next;
                                       try {
                                           std::rethrow_exception(error);
                                       } catch (const E& caught) {
                                           next = Detail::TryMake<T>(handle, caught, out);
                                       } catch (...) {
                                           out.Fail(error);
                                       }
                                       if (!next) return;
                                       // Subscribes the observer directly, so an error of the
                                       // replacement stream is not handled here a second time.
                                       auto second = next->Subscribe(out);
                                       if (const auto subscriptions = list.lock())
                                           subscriptions->Add(std::move(second));
                                   },
                                   Detail::CompleteTo(out)));
        return Detail::Together(both);
    });
}

template <class T> Stream<T> Stream<T>::Finally(std::function<void()> action) const {
    return Create([source = *this, action = std::move(action)](const Observer<T>& out) {
        const auto both = std::make_shared<Subscriptions>();
        Subscription last(action); // runs also when the first value throws
        both->Add(source.Subscribe(out));
        // Added after the source, because the list ends its entries in order: the action runs when
        // the source's subscription has already been ended.
        both->Add(std::move(last));
        return Detail::Together(both);
    });
}

template <class T> Stream<T> Stream<T>::Delay(double seconds, IScheduler& scheduler) const {
    return Create([source = *this, seconds, &scheduler](const Observer<T>& out) {
        const auto all = std::make_shared<Subscriptions>();
        const std::weak_ptr<Subscriptions> list = all;
        // Starts a separate timer for each value and for the completion, so waiting values do not
        // replace each other. Errors skip this and go out at once, ahead of values that still
        // wait.
        const auto later = [list, seconds, &scheduler](std::function<void()> action) {
            if (const auto subscriptions = list.lock())
                subscriptions->Add(scheduler.After(seconds, std::move(action)));
        };
        all->Add(source.Subscribe([later, out](const T& value) { later([out, value] { out.Next(value); }); },
                                  Detail::FailTo(out), [later, out] { later([out] { out.Complete(); }); }));
        return Detail::Together(all);
    });
}

template <class T> Stream<T> Stream<T>::DelayFrames(int frames) const {
    // FlatMap lets the waits overlap and holds back the completion until the last waiting value
    // has gone out.
    return FlatMap([frames](const T& value) {
        return AfterFrames(frames).Map([value](std::int64_t) { return value; });
    });
}

template <class T> Stream<T> Stream<T>::DelaySubscription(double seconds, IScheduler& scheduler) const {
    // The timer sends a single value, which FlatMap replaces by the whole source; the source is
    // not subscribed before that.
    return Timer(seconds, scheduler).FlatMap([source = *this](std::int64_t) { return source; });
}

template <class T> Stream<T> Stream<T>::Timeout(double seconds, IScheduler& scheduler) const {
    return Create([source = *this, seconds, &scheduler](const Observer<T>& out) {
        const auto timer = std::make_shared<Subscription>();
        // Assigning to the shared timer ends the one started before, so only the latest can fail
        // the stream. With 5 seconds and a value at second 3, the limit moves from second 5 to 8.
        const auto restart = [timer, seconds, &scheduler, out] {
            *timer = scheduler.After(seconds, [out] {
                out.Fail(std::make_exception_ptr(TimeoutError("The stream sent nothing in time.")));
            });
        };
        // Runs before the source is subscribed, so the wait for the first value is limited too.
        restart();
        const auto both = std::make_shared<Subscriptions>();
        both->Add(Subscription([timer] { timer->End(); }));
        both->Add(source.Subscribe(
            [restart, out](const T& value) {
                // Comes before Next, because the observer may end the subscription there.
                // Restarting afterwards would set a new timer that the end has already missed.
                restart();
                out.Next(value);
            },
            Detail::FailTo(out), Detail::CompleteTo(out)));
        return Detail::Together(both);
    });
}

template <class T> Stream<T> Stream<T>::Debounce(double seconds, IScheduler& scheduler) const {
    // A new value makes SwitchMap drop the timer of the one before. With 0.5 seconds and values at
    // 0, 0.2 and 0.4, only the third goes out, at 0.9. If the source completes while a value
    // waits, that value is still sent before the completion.
    return SwitchMap([seconds, &scheduler](const T& value) {
        return Timer(seconds, scheduler).Map([value](std::int64_t) { return value; });
    });
}

template <class T> Stream<T> Stream<T>::Sample(double seconds, IScheduler& scheduler) const {
    return Create([source = *this, seconds, &scheduler](const Observer<T>& out) {
        const auto newest = std::make_shared<std::optional<T>>();
        const auto both = std::make_shared<Subscriptions>();
        both->Add(source.Subscribe([newest](const T& value) { *newest = value; }, Detail::FailTo(out),
                                   Detail::CompleteTo(out)));
        both->Add(scheduler.Every(seconds, seconds, [newest, out] {
            // Empties the store as it reads it, so a tick without a new value sends nothing. With
            // ticks at 1, 2 and 3 and values at 0.2, 0.7 and 2.5, the second value goes out at 1,
            // nothing at 2 and the third at 3.
            if (const auto value = std::exchange(*newest, std::nullopt)) out.Next(*value);
        }));
        return Detail::Together(both);
    });
}

template <class T> Stream<std::vector<T>> Stream<T>::Windows(double seconds, IScheduler& scheduler) const {
    return Stream<std::vector<T>>::Create([source = *this, seconds,
                                           &scheduler](const Observer<std::vector<T>>& out) {
        const auto window = std::make_shared<std::vector<T>>();
        const auto both = std::make_shared<Subscriptions>();
        both->Add(source.Subscribe([window](const T& value) { window->push_back(value); },
                                   Detail::FailTo(out),
                                   [window, out] {
                                       // Sends the unfinished window first, since nothing passes
                                       // after Complete.
                                       out.Next(std::exchange(*window, {}));
                                       out.Complete();
                                   }));
        // Swaps in an empty vector before the observer runs, so values arriving during Next belong
        // to the next window. A tick without values sends an empty vector.
        both->Add(scheduler.Every(seconds, seconds, [window, out] { out.Next(std::exchange(*window, {})); }));
        return Detail::Together(both);
    });
}

template <class T> Stream<T> Just(T value) {
    return Stream<T>::Create([value = std::move(value)](const Observer<T>& out) {
        out.Next(value);
        out.Complete();
        // Everything was sent during the call, so there is nothing to stop.
        return Subscription();
    });
}

template <class T> Stream<T> Nothing() {
    return Stream<T>::Create([](const Observer<T>& out) {
        out.Complete();
        return Subscription();
    });
}

template <class T> Stream<T> Failing(std::exception_ptr error) {
    return Stream<T>::Create([error = std::move(error)](const Observer<T>& out) {
        out.Fail(error);
        return Subscription();
    });
}

template <class F> StreamFrom<F> Defer(F make) {
    using T = typename std::invoke_result_t<F>::Element;
    return Stream<T>::Create([make = std::move(make)](const Observer<T>& out) {
        // Calls make anew for each subscriber. TryMake expects a function of one value, so the 0
        // only fills that place and is ignored.
        const auto stream = Detail::TryMake<T>([&make](int) -> Stream<T> { return make(); }, 0, out);
        return stream ? stream->Subscribe(out) : Subscription();
    });
}

template <class T> Stream<T> Merge(std::vector<Stream<T>> streams) {
    return Stream<T>::Create([streams = std::move(streams)](const Observer<T>& out) {
        const auto all = std::make_shared<Subscriptions>();
        // Set to the full number before the first subscription, so a stream that completes at once
        // cannot finish the result early: with three streams the first completion leaves 2.
        const auto running = std::make_shared<std::size_t>(streams.size());
        // With no streams, no callback would ever bring the count to 0.
        if (streams.empty()) out.Complete();
        for (const auto& stream : streams)
            all->Add(stream.Subscribe([out](const T& value) { out.Next(value); }, Detail::FailTo(out),
                                      [running, out] {
                                          if (--*running == 0) out.Complete();
                                      }));
        return Detail::Together(all);
    });
}

} // namespace Kiln

#include "Kiln/streams/Property.h" // IWYU pragma: export
