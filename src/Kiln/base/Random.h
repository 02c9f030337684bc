#pragma once

#include "Kiln/objects/Vector.h"

#include <cstdint>
#include <random>
#include <string>

namespace Kiln {

// A source of random numbers; the same seed gives the same numbers.
class Random {
public:
    Random();
    explicit Random(std::uint64_t seed) : _engine(seed) {}

    // The source that the whole game shares, for the main thread only. Tests replace it with a seeded one.
    static Random& Shared();
    // For visual effects only: they must not change the random numbers that decide what the player finds.
    static Random& ForEffects();

    // A whole number from min to end - 1, or min if both are equal.
    int Next(int min, int end);
    // Returns a random item. There must be at least one.
    template <class Items> auto PickFrom(const Items& items) {
        return items.at(static_cast<std::size_t>(Next(0, static_cast<int>(items.size()))));
    }
    // At least 0 and less than 1.
    double NextDouble();
    // Any number from low to high.
    float Between(float low, float high);
    // A point within 1 of (0, 0), evenly distributed.
    Vector2 InsideUnitCircle();

private:
    std::mt19937_64 _engine;
};

// A new unique id, such as "0b9f6c1e-4c0a-4d0e-9a57-3f6f0c2b7a11". It can't be guessed or seeded.
std::string NewGuid();
// The same without its hyphens.
std::string NewGuidDigits();

} // namespace Kiln
