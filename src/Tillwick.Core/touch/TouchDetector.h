#pragma once

#include "Kiln/streams/Property.h"

namespace Quorvel {

// Tells that a finger has touched the screen, wherever it was.
class TouchDetector {
public:
    Kiln::Subject<bool> ScreenTouched;
};

} // namespace Quorvel
