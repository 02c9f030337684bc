/*
 * Small value types for points, colours and rectangles, with arithmetic on their components and
 * linear mixing between two values. They are plain data without checks, and their comparisons are
 * exact, with no tolerance for rounding.
 */
#pragma once

#include <algorithm>
#include <cmath>
#include <vector>

namespace Kiln {

struct Vector2 {
    float x = 0;
    float y = 0;

    friend Vector2 operator+(Vector2 a, Vector2 b) { return {a.x + b.x, a.y + b.y}; }
    friend Vector2 operator-(Vector2 a, Vector2 b) { return {a.x - b.x, a.y - b.y}; }
    // Multiplies x with x and y with y, as needed to take a share of a size on each axis.
    friend Vector2 operator*(Vector2 a, Vector2 b) { return {a.x * b.x, a.y * b.y}; }
    friend Vector2 operator*(Vector2 a, float b) { return {a.x * b, a.y * b}; }
    friend bool operator==(Vector2 a, Vector2 b) = default;
    float Length() const { return std::sqrt(x * x + y * y); }
};

struct Vector3 {
    float x = 0;
    float y = 0;
    float z = 0;

    friend Vector3 operator+(Vector3 a, Vector3 b) { return {a.x + b.x, a.y + b.y, a.z + b.z}; }
    friend Vector3 operator-(Vector3 a, Vector3 b) { return {a.x - b.x, a.y - b.y, a.z - b.z}; }
    friend Vector3 operator*(Vector3 a, float b) { return {a.x * b, a.y * b, a.z * b}; }
    friend bool operator==(Vector3 a, Vector3 b) = default;
    Vector2 XY() const { return {x, y}; }
    float Length() const { return std::sqrt(x * x + y * y + z * z); }
};

// Red, green, blue and opacity from 0 to 1.
struct Colour {
    float r = 1;
    float g = 1;
    float b = 1;
    float a = 1;

    // Tints one colour with the other. The default, opaque white, leaves a colour as it is.
    friend Colour operator*(Colour a, Colour b) { return {a.r * b.r, a.g * b.g, a.b * b.b, a.a * b.a}; }
    friend bool operator==(Colour a, Colour b) = default;
};

// A rectangle by its lower left corner and its size; y grows upwards.
struct Rect {
    Vector2 min;
    Vector2 size;

    Vector2 Max() const { return min + size; }
    Vector2 Centre() const { return min + size * 0.5F; }
    bool Contains(Vector2 point) const {
        // The lower and left edges belong to the rectangle, the upper and right ones don't, so a
        // point on the border of two adjoining rectangles is in just one. A size of 0 contains
        // nothing.
        return point.x >= min.x && point.y >= min.y && point.x < min.x + size.x && point.y < min.y + size.y;
    }
    friend bool operator==(const Rect& a, const Rect& b) = default;
};

// The share isn't limited to 0 to 1: from 0 to 10, a share of 1.5 gives 15.
inline float Mix(float from, float to, float share) { return from + (to - from) * share; }
inline Vector2 Mix(Vector2 from, Vector2 to, float share) { return from + (to - from) * share; }
inline Vector3 Mix(Vector3 from, Vector3 to, float share) { return from + (to - from) * share; }
inline Colour Mix(Colour from, Colour to, float share) {
    return {Mix(from.r, to.r, share), Mix(from.g, to.g, share), Mix(from.b, to.b, share),
            Mix(from.a, to.a, share)};
}

// The colour at this index, mixed if the index is between two colours. An empty list gives white.
inline Colour MixOf(const std::vector<Colour>& colours, float place) {
    // Must come first, because size() - 1 would wrap around for an empty list.
    if (colours.empty()) return {};
    const float inside = std::clamp(place, 0.0F, static_cast<float>(colours.size() - 1));
    const auto first = static_cast<std::size_t>(inside);
    // With three colours, place 1.25 mixes colours 1 and 2 with a share of 0.25. At place 2 there
    // is no next colour, so the last is mixed with itself.
    const auto second = std::min(first + 1, colours.size() - 1);
    return Mix(colours[first], colours[second], inside - static_cast<float>(first));
}

} // namespace Kiln
