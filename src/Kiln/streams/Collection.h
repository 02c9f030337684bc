#pragma once

#include "Kiln/streams/Property.h"

#include <algorithm>
#include <map>
#include <vector>

namespace Kiln {

// A list with streams of added items and of its size. Like a property, it is a handle, which can't be
// assigned, nor copied if it is const.
template <class T> class Collection {
public:
    Collection() : Collection(std::vector<T>()) {}
    explicit Collection(std::vector<T> items) : _state(std::make_shared<State>(std::move(items))) {}
    Collection(Collection&) = default;
    Collection(Collection&&) = default;
    Collection& operator=(const Collection&) = delete;

    const std::vector<T>& Items() const { return _state->items; }
    std::size_t Size() const { return _state->items.size(); }
    bool Empty() const { return _state->items.empty(); }
    const T& operator[](std::size_t index) const { return _state->items.at(index); }
    auto begin() const { return _state->items.cbegin(); }
    auto end() const { return _state->items.cend(); }
    bool Contains(const T& value) const { return std::ranges::find(_state->items, value) != end(); }

    // The value is a copy, as it may be an item of this collection.
    void Add(T value) {
        const auto state = _state;
        state->items.push_back(value);
        state->added.Publish(value);
        state->count.Set(state->items.size());
    }

    // Removes the first item equal to the value. Returns whether there was one.
    bool Remove(const T& value) {
        const auto state = _state;
        const auto found = std::ranges::find(state->items, value);
        if (found == state->items.end()) return false;
        state->items.erase(found);
        state->count.Set(state->items.size());
        return true;
    }

    void Replace(std::size_t index, const T& value) { _state->items.at(index) = value; }

    void Clear() {
        const auto state = _state;
        state->items.clear();
        state->count.Set(state->items.size());
    }

    Stream<T> Added() const { return _state->added; }
    // The number of items. CountChanges starts with the next change.
    ReadOnlyProperty<std::size_t> Count() const { return _state->count; }
    Stream<std::size_t> CountChanges() const { return _state->count.Skip(1); }

private:
    struct State {
        explicit State(std::vector<T> start) : items(std::move(start)), count(items.size()) {}

        std::vector<T> items;
        Subject<T> added;
        Property<std::size_t> count;
    };

    std::shared_ptr<State> _state;
};

// A dictionary in the order in which its keys were added. Added sends the value of each new key. It is a
// handle like Collection.
template <class K, class V> class Dictionary {
public:
    Dictionary() : _state(std::make_shared<State>()) {}
    Dictionary(Dictionary&) = default;
    Dictionary(Dictionary&&) = default;
    Dictionary& operator=(const Dictionary&) = delete;

    const std::vector<std::pair<K, V>>& Items() const { return _state->items; }
    std::size_t Size() const { return _state->items.size(); }
    auto begin() const { return _state->items.cbegin(); }
    auto end() const { return _state->items.cend(); }

    // The value of the key, or null.
    const V* Find(const K& key) const {
        const auto place = _state->places.find(key);
        return place == _state->places.end() ? nullptr : &_state->items[place->second].second;
    }

    // Both are copies, as they may be items of this dictionary.
    void Set(K key, V value) {
        const auto state = _state;
        const auto [place, isNew] = state->places.emplace(key, state->items.size());
        if (isNew) {
            state->items.emplace_back(key, value);
            state->added.Publish(value);
        } else {
            state->items[place->second].second = value;
        }
    }

    bool Remove(const K& key) {
        const auto state = _state;
        const auto found = state->places.find(key);
        if (found == state->places.end()) return false;
        const auto index = found->second;
        state->items.erase(state->items.begin() + static_cast<std::ptrdiff_t>(index));
        state->places.erase(found);
        for (auto& [_, place] : state->places)
            if (place > index) --place;
        return true;
    }

    void Clear() {
        const auto state = _state;
        state->items.clear();
        state->places.clear();
    }

    Stream<V> Added() const { return _state->added; }

private:
    struct State {
        std::vector<std::pair<K, V>> items;
        std::map<K, std::size_t> places;
        Subject<V> added;
    };

    std::shared_ptr<State> _state;
};

} // namespace Kiln
