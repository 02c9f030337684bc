#pragma once

#include "Kiln/streams/Property.h"

namespace Quorvel {

// Sends a value whenever a finger touches the screen or moves on it, wherever that is.
class TouchDetector {
public:
    Kiln::Subject<bool> ScreenTouched;
};

} // namespace Quorvel
