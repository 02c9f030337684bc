#pragma once

#include "Kiln/base/Error.h"
#include "Kiln/base/Random.h"

#include <vector>

namespace Quorvel {

// A candidate in a random draw. It can only be drawn if its weight is above 0.
template <class T> struct WeightedObject {
    T value;
    double weight = 0;
};

// Draws at random, in proportion to the weights.
namespace WeightedObjecExt {

// Returns the candidate at a position from 0 to below the sum of the weights, which are laid end to end. The
// last one also gets what rounding leaves over.
template <class T> T ObjectAt(const std::vector<WeightedObject<T>>& candidates, double position) {
    const T* drawn = nullptr;
    for (const auto& candidate : candidates) {
        if (!(candidate.weight > 0)) continue;
        drawn = &candidate.value;
        position -= candidate.weight;
        if (position < 0) break;
    }
    if (!drawn) throw Kiln::InvalidOperationError("There is no candidate with a weight to draw.");
    return *drawn;
}

// Draws one of the candidates. Raises an InvalidOperationError if none has a weight.
template <class T> T AllotObject(const std::vector<WeightedObject<T>>& candidates) {
    double sum = 0;
    for (const auto& candidate : candidates)
        if (candidate.weight > 0) sum += candidate.weight;
    return ObjectAt(candidates, sum * Kiln::Random::Shared().NextDouble());
}

// All values with a weight, each once, in the order in which they are drawn.
template <class T> std::vector<T> AllotQueue(std::vector<WeightedObject<T>> candidates) {
    std::vector<T> drawn;
    std::erase_if(candidates, [](const auto& candidate) { return !(candidate.weight > 0); });
    while (!candidates.empty()) {
        drawn.push_back(AllotObject(candidates));
        std::erase_if(candidates, [&](const auto& candidate) { return candidate.value == drawn.back(); });
    }
    return drawn;
}

} // namespace WeightedObjecExt

} // namespace Quorvel
