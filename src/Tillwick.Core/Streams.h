#pragma once

#include "Kiln/base/Format.h"
#include "Kiln/base/TimeSpan.h"
#include "Kiln/objects/SceneObject.h"
#include "Kiln/streams/Collection.h"
#include "Kiln/streams/CombineLatest.h"
#include "Tillwick.Core/log/Debuggable.h"

#include <functional>
#include <string>
#include <type_traits>

// Operations on streams that Kiln doesn't have.
namespace Quorvel::RXExt {

using Kiln::Stream;

// Predicates for streams of bool, as in isOpen.First(IsTrue).
inline bool IsTrue(bool value) { return value; }
inline bool IsFalse(bool value) { return !value; }

// These send at each value of either stream, once both have one.
inline Stream<bool> And(const Stream<bool>& left, const Stream<bool>& right) {
    return Kiln::CombineLatest(left, right, std::logical_and<bool>());
}
inline Stream<bool> Or(const Stream<bool>& left, const Stream<bool>& right) {
    return Kiln::CombineLatest(left, right, std::logical_or<bool>());
}
inline Stream<bool> Not(const Stream<bool>& source) { return source.Map(IsFalse); }

// Whether any of them is true; no streams give false.
inline Stream<bool> CombineLatestAnyTrue(const std::vector<Stream<bool>>& sources) {
    return Kiln::CombineLatest(sources, false, std::logical_or<bool>());
}
// Whether any of them is false; no streams give true.
inline Stream<bool> CombineLatestAnyFalse(const std::vector<Stream<bool>>& sources) {
    if (sources.empty()) return Kiln::Just(true);
    return Kiln::CombineLatest(sources).Map(
        [](const std::vector<bool>& values) { return std::ranges::find(values, false) != values.end(); });
}

// Sends, for each value, the one before it.
template <class T> Stream<T> Previous(const Stream<T>& source) {
    return source.Pairwise([](const T& previous, const T&) { return previous; });
}

// Subscribes again after an error of this type. Each retry waits one delay longer than the one before. All
// subscribers share the number of retries.
template <class E = std::exception, class T>
Stream<T> RetryAfterDelay(const Stream<T>& source, Kiln::TimeSpan retryDelay, int retryCount) {
    const auto remaining = std::make_shared<int>(retryCount);
    return source.template Catch<E>([=](const E&) -> Stream<T> {
        if (*remaining <= 0) throw;
        --*remaining;
        return RetryAfterDelay<E>(source.DelaySubscription(retryDelay.TotalSeconds()), retryDelay,
                                  *remaining);
    });
}

// Subscribes to the stream each time the object is enabled, until it is disabled.
template <class T> Stream<T> WhenEnabled(const Stream<T>& obs, Kiln::SceneObject& go) {
    const Stream<bool> enabled = go.WhenEnabled();
    const Stream<bool> disabled = go.WhenDisabled();
    return (go.IsActive() ? enabled.StartWith(true) : enabled).SwitchMap([obs, disabled](bool) {
        return obs.TakeUntil(disabled);
    });
}

// Subscribes to the stream each time the enabler sends true, until it sends false.
template <class T> Stream<T> EmitWhenEnabled(const Stream<T>& obs, const Stream<bool>& enabler) {
    return enabler.Filter(IsTrue).SwitchMap([=](bool) { return obs.TakeUntil(enabler.Filter(IsFalse)); });
}

// Sends the present items, then each one that is added. The collection must exist as long as the stream.
template <class T> Stream<T> OnCurrentAndAdded(const Kiln::Collection<T>& items) {
    return Stream<T>::Create([&items](const Kiln::Observer<T>& out) {
        const auto current = items.Items();
        auto added = items.Added().Subscribe([out](const T& item) { out.Next(item); });
        for (const T& item : current)
            out.Next(item);
        return added;
    });
}

// Writes a line to the log for each value that passes the test. The message is a text or a function of the
// value.
template <class T, class Message>
Stream<T> LogTMP(const Stream<T>& source, Message message,
                 std::function<bool(const std::type_identity_t<T>&)> predicate = nullptr) {
    return source.Do([=](const T& value) {
        if (predicate && !predicate(value)) return;
        std::string text;
        if constexpr (std::is_invocable_v<Message, const T&>)
            text = message(value);
        else
            text = message;
        Debuggable::debugTMP(source, text + " | " + Kiln::FormatValue(value).Text());
    });
}

} // namespace Quorvel::RXExt
