#include "Tillwick.SafeArea/Insets.h"

#include "Kiln/canvas/ScreenArea.h"

namespace Quorvel {

Insets Insets::OfScreen(float pixelsPerUnit) {
    const auto safe = Kiln::SafeArea();
    const auto screen = Kiln::ScreenSize().Value();
    return {safe.min.x / pixelsPerUnit, (screen.x - safe.Max().x) / pixelsPerUnit,
            (screen.y - safe.Max().y) / pixelsPerUnit, safe.min.y / pixelsPerUnit};
}

bool Insets::IsCloseTo(const Insets& other) const {
    const auto square = [](float difference) { return difference * difference; };
    return square(left - other.left) + square(right - other.right) + square(top - other.top) +
               square(bottom - other.bottom) <
           1e-10F;
}

} // namespace Quorvel
