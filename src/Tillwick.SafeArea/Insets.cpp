/*
 * Turns the screen's safe rectangle into four margins; y runs upwards, so min.y gives the bottom
 * one.
 */
#include "Tillwick.SafeArea/Insets.h"

#include "Kiln/canvas/ScreenArea.h"

namespace Quorvel {

Insets Insets::OfScreen(float pixelsPerUnit) {
    const auto safe = Kiln::SafeArea();
    const auto screen = Kiln::ScreenSize().Value();
    return {safe.min.x / pixelsPerUnit, (screen.x - safe.Max().x) / pixelsPerUnit,
            (screen.y - safe.Max().y) / pixelsPerUnit, safe.min.y / pixelsPerUnit};
}

} // namespace Quorvel
