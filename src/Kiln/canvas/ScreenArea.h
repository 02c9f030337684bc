#pragma once

#include "Kiln/objects/Vector.h"
#include "Kiln/streams/Property.h"

namespace Kiln {

// The size of the screen, and the part of it that no notch or rounded corner hides, in pixels from the lower
// left corner.
Property<Vector2>& ScreenSize();
Rect SafeArea();
// Sets how far notches and rounded corners reach in from each side, in pixels.
void SetSafeMargins(float left, float right, float top, float bottom);

} // namespace Kiln
