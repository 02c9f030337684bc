#pragma once

#include "Kiln/base/Error.h"
#include "Kiln/streams/Stream.h"

#include <utility>

namespace Kiln {

namespace Core {

template <std::size_t Place, class T> struct LatestValue {
    T value{};
};

template <class F, class Places, class... T> class Combination;

// The latest values of streams of different types, and the function that combines them.
template <class F, std::size_t... Places, class... T>
class Combination<F, std::index_sequence<Places...>, T...> final : public ICombination,
                                                                   private LatestValue<Places, T>... {
public:
    explicit Combination(F function) : _function(std::move(function)) {}

    std::shared_ptr<ICombination> Begin() const override { return Make(_function); }
    void Store(std::size_t place, const void* value) override {
        ((place == Places ? void(LatestValue<Places, T>::value = As<T>(value)) : void()), ...);
    }
    void Send(Receiver& out) const override {
        const auto result = _function(LatestValue<Places, T>::value...);
        out.Next(&result);
    }

    static std::shared_ptr<ICombination> Make(const F& function) {
        return std::unique_ptr<ICombination>(new Combination(function));
    }

private:
    F _function;
};

// Takes the arguments of CombineLatest one by one: first the streams, with their types, then the function.
template <class... T> struct Combiner {
    std::vector<Source> sources;

    template <class Stream, class... More> auto Take(const Stream& stream, const More&... more) {
        sources.push_back(stream.Origin());
        return Combiner<T..., typename Stream::Element>{std::move(sources)}.Take(more...);
    }
    template <class F> auto Take(const F& function) {
        using U = std::decay_t<decltype(function(std::declval<const T&>()...))>;
        return Stream<U>(Core::CombineLatest(
            std::move(sources),
            Combination<std::decay_t<F>, std::index_sequence_for<T...>, T...>::Make(function)));
    }
};

// The latest values of streams of one type, as a list.
template <class T> class ListCombination final : public ICombination {
public:
    explicit ListCombination(std::size_t count) : _values(count) {}

    std::shared_ptr<ICombination> Begin() const override {
        return std::make_shared<ListCombination>(_values.size());
    }
    void Store(std::size_t place, const void* value) override { _values[place] = As<T>(value); }
    void Send(Receiver& out) const override {
        const auto values = _values; // a copy, because a subscriber may change them
        out.Next(&values);
    }

private:
    std::vector<T> _values;
};

} // namespace Core

// CombineLatest(a, b, c, function): sends the function's result for the latest values whenever one of the
// streams sends, once each has sent a value. Completes when all have completed.
template <class First, class... More>
    requires requires { typename First::Element; }
auto CombineLatest(const First& first, const More&... more) {
    return Core::Combiner<>().Take(first, more...);
}

// The same for a list of streams: sends a list of their latest values. An empty list completes at once.
template <class T> Stream<std::vector<T>> CombineLatest(const std::vector<Stream<T>>& streams) {
    std::vector<Core::Source> sources;
    for (const auto& stream : streams)
        sources.push_back(stream.Origin());
    return Stream<std::vector<T>>(
        Core::CombineLatest(std::move(sources), std::make_shared<Core::ListCombination<T>>(streams.size())));
}

// Folds the latest values from the left, starting with the seed. Without streams, sends the seed.
template <class T, class F>
Stream<T> CombineLatest(const std::vector<Stream<T>>& streams, std::type_identity_t<T> seed, F function) {
    if (streams.empty()) return Just(seed);
    return CombineLatest(streams).Map([seed = std::move(seed), function](const std::vector<T>& values) {
        T result = seed;
        for (const auto& value : values)
            result = function(result, value);
        return result;
    });
}

// The same, starting with the first stream's value. There must be at least one stream.
template <class T, class F> Stream<T> CombineLatest(const std::vector<Stream<T>>& streams, F function) {
    if (streams.empty()) throw InvalidOperationError("There are no streams to combine.");
    return CombineLatest(streams).Map([function](const std::vector<T>& values) {
        T result = values.front();
        for (std::size_t i = 1; i < values.size(); ++i)
            result = function(result, values[i]);
        return result;
    });
}

} // namespace Kiln
