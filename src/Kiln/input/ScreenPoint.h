#pragma once

#include "Kiln/objects/SceneObject.h"

#include <functional>

namespace Kiln {

// A point of the window, in pixels, as the object sees it. The screen knows which camera or canvas shows the
// object and puts the conversion in place; until then pixels are taken for units.
Vector2 ScreenToLocal(const SceneObject& object, Vector2 position);

using ScreenToWorld = std::function<Vector3(const SceneObject& object, Vector2 position)>;
void SetScreenToWorld(ScreenToWorld conversion);

} // namespace Kiln
