/*
 * Converts a window point in two steps, to the world by a replaceable function, then to the
 * object's coordinates by its transform.
 */
#include "Kiln/input/ScreenPoint.h"

namespace Kiln {

namespace {
ScreenToWorld conversionInPlace;
} // namespace

void SetScreenToWorld(ScreenToWorld conversion) { conversionInPlace = std::move(conversion); }

Vector2 ScreenToLocal(const SceneObject& object, Vector2 position) {
    const Vector3 world =
        conversionInPlace ? conversionInPlace(object, position) : Vector3{position.x, position.y, 0};
    return object.transform.ToLocal(world).XY();
}

} // namespace Kiln
