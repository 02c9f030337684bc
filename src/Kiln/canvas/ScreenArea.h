#pragma once

#include "Kiln/objects/Vector.h"
#include "Kiln/streams/Property.h"

namespace Kiln {

// The size of the screen and the part of it that no notch or rounded corner hides, in pixels from the lower
// left corner. Without a window they are what somebody sets.
const Property<Vector2>& ScreenSize();
Rect SafeArea();
// Left, right, top and bottom margins that are not safe.
void SetSafeMargins(float left, float right, float top, float bottom);

} // namespace Kiln
