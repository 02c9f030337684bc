#pragma once

#include "Kiln/objects/SceneObject.h"

#include <functional>

namespace Kiln {

// Converts a point of the window, in pixels, to the object's coordinates. The screen sets the conversion,
// because it knows which camera or canvas shows the object; until then a pixel counts as a unit.
Vector2 ScreenToLocal(const SceneObject& object, Vector2 position);

using ScreenToWorld = std::function<Vector3(const SceneObject& object, Vector2 position)>;
void SetScreenToWorld(ScreenToWorld conversion);

} // namespace Kiln
