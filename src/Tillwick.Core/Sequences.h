#pragma once

#include <ranges>
#include <unordered_set>

// Short ways to work on lists and maps of any kind.
namespace Quorvel::RXExt {

// Runs the action on each element in order.
template <std::ranges::range Source, class Action> void ForEach(Source&& source, Action action) {
    for (auto&& element : source)
        action(element);
}

// The elements without repetition.
template <std::ranges::range Source>
std::unordered_set<std::ranges::range_value_t<Source>> ToSet(Source&& enumerable) {
    std::unordered_set<std::ranges::range_value_t<Source>> set;
    for (auto&& element : enumerable)
        set.insert(element);
    return set;
}

// The value for the key, or the type's default.
template <class Map>
typename Map::mapped_type GetOrDefault(const Map& dict, const typename Map::key_type& key) {
    const auto found = dict.find(key);
    return found != dict.end() ? found->second : typename Map::mapped_type();
}

} // namespace Quorvel::RXExt
