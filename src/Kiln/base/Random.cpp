/*
 * Draws the numbers of each Random from its own 64-bit engine, seeded from the random device
 * unless a seed is given, while ids take their bits from the device directly and so ignore any
 * seed.
 */
#include "Kiln/base/Random.h"

#include "Kiln/base/Error.h"

#include <fmt/format.h>

namespace Kiln {

namespace {

std::uint64_t DeviceBits() {
    std::random_device device;
    return std::uint64_t{device()} << 32 | device();
}

} // namespace

Random::Random() : Random(DeviceBits()) {}

Random& Random::Shared() {
    static Random random;
    return random;
}

Random& Random::ForEffects() {
    static Random random;
    return random;
}

int Random::Next(int min, int end) {
    if (min > end) throw ArgumentError(fmt::format("There is no random number from {} to {}.", min, end));
    // The distribution includes its upper bound, hence end - 1. Equal bounds draw nothing from the
    // engine.
    return min == end ? min : std::uniform_int_distribution(min, end - 1)(_engine);
}

double Random::NextDouble() {
    return static_cast<double>(_engine() >> 11) * 0x1p-53; // keeps the 53 bits that fit in a double
}

float Random::Between(float low, float high) { return Mix(low, high, static_cast<float>(NextDouble())); }

// Draws points in the square around the circle until one falls inside, which keeps them even but
// makes the number of draws vary.
Vector2 Random::InsideUnitCircle() {
    for (;;) {
        const Vector2 point{static_cast<float>(NextDouble() * 2 - 1),
                            static_cast<float>(NextDouble() * 2 - 1)};
        if (point.Length() <= 1) return point;
    }
}

std::string NewGuid() {
    // Sets the version and variant bits that mark a random id.
    const auto high = (DeviceBits() & ~0xF000ULL) | 0x4000ULL;
    // The two highest bits become 10, so the fourth group starts with 8, 9, a or b.
    const auto low = (DeviceBits() & ~(3ULL << 62)) | 1ULL << 63;
    return fmt::format("{:08x}-{:04x}-{:04x}-{:04x}-{:012x}", high >> 32, high >> 16 & 0xFFFF, high & 0xFFFF,
                       low >> 48, low & 0xFFFF'FFFF'FFFF);
}

std::string NewGuidDigits() {
    auto id = NewGuid();
    std::erase(id, '-');
    return id;
}

} // namespace Kiln
