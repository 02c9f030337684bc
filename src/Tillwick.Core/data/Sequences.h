#pragma once

#include <cstdint>
#include <optional>
#include <ranges>
#include <unordered_set>
#include <utility>
#include <vector>

// Helpers for lists and maps of any type.
namespace Quorvel::RXExt {

// Runs the action on each element in order.
template <std::ranges::range Source, class Action> void ForEach(Source&& source, Action action) {
    for (auto&& element : source)
        action(element);
}

// The same, but returns the sequence for the next call.
template <std::ranges::range Source, class Action> Source&& DoEach(Source&& enumerable, Action action) {
    for (auto&& element : enumerable)
        action(element);
    return std::forward<Source>(enumerable);
}

// Runs the action on the sequence as a whole, and returns the sequence.
template <std::ranges::range Source, class Action> Source&& Do(Source&& enumerable, Action action) {
    action(enumerable);
    return std::forward<Source>(enumerable);
}

// Returns a list of this item, or an empty one.
template <class T> std::vector<T> Yield(std::optional<T> item) {
    return item ? std::vector<T>{std::move(*item)} : std::vector<T>();
}

// Returns the first element that passes the test, or the default if there is none or the search raises an
// error.
template <std::ranges::range Source, class Predicate, class Default>
std::ranges::range_value_t<Source> FirstOr(Source&& items, Predicate predicate, Default defaultValue) {
    try {
        for (auto&& item : items)
            if (predicate(item)) return item;
    } catch (...) {
    }
    return defaultValue();
}

template <std::ranges::range Source, class Default>
std::ranges::range_value_t<Source> FirstOr(Source&& items, Default defaultValue) {
    return FirstOr(items, [](const auto&) { return true; }, defaultValue);
}

// The same for the last element.
template <std::ranges::bidirectional_range Source, class... TestAndDefault>
std::ranges::range_value_t<Source> LastOr(Source&& items, TestAndDefault... testAndDefault) {
    return FirstOr(items | std::views::reverse, testAndDefault...);
}

// Repeats the elements without end, beginning at this index. The list must outlive the sequence.
template <class T> auto InfiniteCycle(const std::vector<T>& contents, std::int64_t start) {
    return std::views::iota(start) | std::views::transform([&contents](std::int64_t index) -> const T& {
               return contents[index % contents.size()];
           });
}

template <std::ranges::range Source>
std::unordered_set<std::ranges::range_value_t<Source>> ToSet(Source&& enumerable) {
    std::unordered_set<std::ranges::range_value_t<Source>> set;
    for (auto&& element : enumerable)
        set.insert(element);
    return set;
}

// Returns the value for the key. If there is none, the creator makes one, which isn't stored.
template <class Map, class Creator>
typename Map::mapped_type GetOr(const Map& dict, const typename Map::key_type& key, Creator creator) {
    const auto found = dict.find(key);
    return found != dict.end() ? found->second : creator(key);
}

// The value for the key, or the type's default.
template <class Map>
typename Map::mapped_type GetOrDefault(const Map& dict, const typename Map::key_type& key) {
    const auto found = dict.find(key);
    return found != dict.end() ? found->second : typename Map::mapped_type();
}

} // namespace Quorvel::RXExt
