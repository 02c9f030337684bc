#pragma once

#include "Kiln/objects/Transform.h"

#include <algorithm>

namespace Kiln {

// Everything is designed for a portrait screen of this many units.
constexpr Vector2 designSize{1080, 1920};

// How a part of the world is seen on the screen. Pixels are counted from its lower left corner.
struct View {
    Vector2 screen;  // size of the screen in pixels
    Vector2 centre;  // point of the world in the middle of the screen
    float scale = 1; // pixels per unit

    // Always shows the whole area, and more of the world on two sides if the screen has another shape.
    static View Of(Vector2 area, Vector2 centre, Vector2 screen) {
        return {screen, centre, std::min(screen.x / area.x, screen.y / area.y)};
    }

    Vector2 Size() const { return screen * (1 / scale); } // in units
    Matrix ToPixels() const {
        const Vector2 corner = screen * 0.5F - centre * scale;
        return {scale, 0, 0, scale, {corner.x, corner.y, 0}};
    }
    Vector2 ToScreen(Vector3 world) const { return ToPixels().Apply(world).XY(); }
    Vector2 ToWorld(Vector2 pixel) const { return centre + (pixel - screen * 0.5F) * (1 / scale); }
};

// The upright rectangle around a rectangle that the matrix has moved, scaled and turned.
inline Rect BoundsOf(const Rect& rect, const Matrix& matrix) {
    const Vector2 centre = matrix.Apply({rect.Centre().x, rect.Centre().y, 0}).XY();
    const Vector2 size{std::abs(matrix.xx) * rect.size.x + std::abs(matrix.yx) * rect.size.y,
                       std::abs(matrix.xy) * rect.size.x + std::abs(matrix.yy) * rect.size.y};
    return {centre - size * 0.5F, size};
}

// The part that two rectangles share, empty if they don't overlap.
inline Rect Intersection(const Rect& a, const Rect& b) {
    const Vector2 min{std::max(a.min.x, b.min.x), std::max(a.min.y, b.min.y)};
    const Vector2 max{std::min(a.Max().x, b.Max().x), std::min(a.Max().y, b.Max().y)};
    return {min, {std::max(0.0F, max.x - min.x), std::max(0.0F, max.y - min.y)}};
}

} // namespace Kiln
