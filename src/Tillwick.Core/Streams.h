#pragma once

#include "Kiln/objects/SceneObject.h"
#include "Kiln/streams/Collection.h"
#include "Kiln/streams/CombineLatest.h"

#include <functional>
#include <vector>

// Ways to combine streams that the game needs beyond those of the streams themselves.
namespace Quorvel::RXExt {

using Kiln::Stream;

// Both, or one of two: told each time either side tells, from when both have.
inline Stream<bool> And(const Stream<bool>& left, const Stream<bool>& right) {
    return Kiln::CombineLatest(left, right, std::logical_and<bool>());
}
inline Stream<bool> Or(const Stream<bool>& left, const Stream<bool>& right) {
    return Kiln::CombineLatest(left, right, std::logical_or<bool>());
}

// Whether any of them is true; no streams give false.
inline Stream<bool> CombineLatestAnyTrue(const std::vector<Stream<bool>>& sources) {
    return Kiln::CombineLatest(sources, false, std::logical_or<bool>());
}

// For each value the one before it.
template <class T> Stream<T> Previous(const Stream<T>& source) {
    return source.Pairwise([](const T& previous, const T&) { return previous; });
}

// Follows the stream anew each time the object is enabled, until it is disabled.
template <class T> Stream<T> WhenEnabled(const Stream<T>& obs, Kiln::SceneObject& go) {
    const Stream<bool> enabled = go.WhenEnabled();
    const Stream<bool> disabled = go.WhenDisabled();
    return (go.ActiveInHierarchy() ? enabled.StartWith(true) : enabled).SwitchMap([obs, disabled](bool) {
        return obs.TakeUntil(disabled);
    });
}

// The items that are there, then each one that is added.
template <class T> Stream<T> OnCurrentAndAdded(const Kiln::Collection<T>& items) {
    return Stream<T>::Create([items](const Kiln::Observer<T>& out) {
        const auto current = items.Items();
        auto added = items.Added().Subscribe([out](const auto& change) { out.Next(change.value); });
        for (const T& item : current)
            out.Next(item);
        return added;
    });
}

} // namespace Quorvel::RXExt
