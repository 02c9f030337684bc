#pragma once

#include "Kiln/streams/Stream.h"

#include <tuple>

namespace Kiln {

namespace Detail {

// The newest value of each input, and how many inputs are still open or have not sent yet.
template <class... T> struct Latest {
    std::tuple<std::optional<T>...> values;
    std::size_t missing = sizeof...(T);
    std::size_t open = sizeof...(T);
};

template <class U, class F, class... T, std::size_t... I>
Stream<U> CombineStreams(F function, std::tuple<Stream<T>...> streams, std::index_sequence<I...>) {
    return Stream<U>::Create(
        [function = std::move(function), streams = std::move(streams)](const Observer<U>& out) {
            const auto latest = std::make_shared<Latest<T...>>();
            const auto all = std::make_shared<Subscriptions>();
            const auto send = [latest, function, out] {
                if (latest->missing == 0) out.Try([&] { return function(*std::get<I>(latest->values)...); });
            };
            const auto complete = [latest, out] {
                if (--latest->open == 0) out.Complete();
            };
            (all->Add(std::get<I>(streams).Subscribe(
                 [latest, send](const T& value) {
                     auto& mine = std::get<I>(latest->values);
                     if (!mine) --latest->missing;
                     mine = value;
                     send();
                 },
                 FailTo(out), complete)),
             ...);
            return Together(all);
        });
}

template <class F, class... S, std::size_t... I>
auto CombineArguments(std::tuple<S...> arguments, F function, std::index_sequence<I...> indices) {
    using U = std::decay_t<
        std::invoke_result_t<F, const typename std::tuple_element_t<I, std::tuple<S...>>::Element&...>>;
    return CombineStreams<U>(
        std::move(function),
        std::make_tuple(
            Stream<typename std::tuple_element_t<I, std::tuple<S...>>::Element>(std::get<I>(arguments))...),
        indices);
}

} // namespace Detail

// CombineLatest(a, b, c, function): once every stream has sent a value, the function of the latest ones each
// time any of them sends. Completes when all have completed.
template <class First, class... More>
    requires requires { typename First::Element; }
auto CombineLatest(const First& first, const More&... more) {
    constexpr std::size_t streams = sizeof...(More);
    const auto all = std::tie(first, more...);
    return [&]<std::size_t... I>(std::index_sequence<I...> indices) {
        return Detail::CombineArguments(std::make_tuple(std::get<I>(all)...), std::get<streams>(all),
                                        indices);
    }(std::make_index_sequence<streams>());
}

// The latest values of a list of streams, each time any of them sends. An empty list completes at once.
template <class T> Stream<std::vector<T>> CombineLatest(const std::vector<Stream<T>>& streams) {
    return Stream<std::vector<T>>::Create([streams](const Observer<std::vector<T>>& out) {
        struct Latest {
            std::vector<T> values;
            std::vector<bool> has;
            std::size_t missing;
            std::size_t open;
        };
        const auto count = streams.size();
        const auto latest =
            std::make_shared<Latest>(Latest{std::vector<T>(count), std::vector<bool>(count), count, count});
        const auto all = std::make_shared<Subscriptions>();
        if (count == 0) out.Complete();
        for (std::size_t i = 0; i < count; ++i)
            all->Add(streams[i].Subscribe(
                [latest, out, i](const T& value) {
                    latest->values[i] = value;
                    if (!latest->has[i]) --latest->missing;
                    latest->has[i] = true;
                    if (latest->missing > 0) return;
                    const auto values = latest->values; // a subscriber may change them meanwhile
                    out.Next(values);
                },
                Detail::FailTo(out),
                [latest, out] {
                    if (--latest->open == 0) out.Complete();
                }));
        return Detail::Together(all);
    });
}

// Folds the latest values of the streams from the left, starting with the seed. No streams give the seed.
template <class T, class F>
Stream<T> CombineLatest(const std::vector<Stream<T>>& streams, std::type_identity_t<T> seed, F function) {
    if (streams.empty()) return Just(std::move(seed));
    return CombineLatest(streams).Map([seed = std::move(seed), function](const std::vector<T>& values) {
        T result = seed;
        for (const auto& value : values)
            result = function(result, value);
        return result;
    });
}

// The same, starting with the first stream's value. There must be one.
template <class T, class F> Stream<T> CombineLatest(const std::vector<Stream<T>>& streams, F function) {
    if (streams.empty()) throw InvalidOperationError("There are no streams to combine.");
    return CombineLatest(streams).Map([function](const std::vector<T>& values) {
        T result = values.front();
        for (std::size_t i = 1; i < values.size(); ++i)
            result = function(result, values[i]);
        return result;
    });
}

// The first values of both together, then the second ones, and so on.
template <class A, class B, class F> auto Zip(const Stream<A>& first, const Stream<B>& second, F function) {
    using U = std::decay_t<std::invoke_result_t<F, const A&, const B&>>;
    return Stream<U>::Create([first, second, function](const Observer<U>& out) {
        struct Waiting {
            std::vector<A> first;
            std::vector<B> second;
            bool firstDone = false;
            bool secondDone = false;
        };
        const auto waiting = std::make_shared<Waiting>();
        const auto endIfOver = [waiting, out] {
            if ((waiting->firstDone && waiting->first.empty()) ||
                (waiting->secondDone && waiting->second.empty()))
                out.Complete();
        };
        const auto send = [waiting, function, endIfOver, out] {
            if (waiting->first.empty() || waiting->second.empty()) return;
            const A a = waiting->first.front();
            const B b = waiting->second.front();
            waiting->first.erase(waiting->first.begin());
            waiting->second.erase(waiting->second.begin());
            out.Try([&] { return function(a, b); });
            endIfOver();
        };
        const auto both = std::make_shared<Subscriptions>();
        both->Add(first.Subscribe(
            [waiting, send](const A& value) {
                waiting->first.push_back(value);
                send();
            },
            Detail::FailTo(out),
            [waiting, endIfOver] {
                waiting->firstDone = true;
                endIfOver();
            }));
        both->Add(second.Subscribe(
            [waiting, send](const B& value) {
                waiting->second.push_back(value);
                send();
            },
            Detail::FailTo(out),
            [waiting, endIfOver] {
                waiting->secondDone = true;
                endIfOver();
            }));
        return Detail::Together(both);
    });
}

} // namespace Kiln
