#pragma once

#include "Kiln/engine/ManualTime.h"
#include "Kiln/objects/Vector.h"

#include <cstddef>

namespace Driver {

// What goes on when the game ends and starts again: each time it runs in a new process, and all of them share
// this.
struct Journey {
    std::size_t command = 0; // the one that is being played, counted from 0
    std::int64_t utcTicks = Kiln::ManualTime().UtcTicks();
    Kiln::Vector2 windowSize{1080, 1920};
    bool startsAgain = false;
    bool hasLoggedException = false;
};

} // namespace Driver
