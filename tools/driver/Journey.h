#pragma once

#include "Kiln/engine/ManualTime.h"
#include "Kiln/objects/Vector.h"

namespace Driver {

// What goes on when the game ends and starts again: each time it runs in a new process, and all of them share
// this.
struct Journey {
    int line = 0; // of the script, that was read last
    std::int64_t utcTicks = Kiln::ManualTime().UtcTicks();
    Kiln::Vector2 windowSize{1080, 1920};
    char backendTrouble[32] = "well"; // as StandIn::Tell takes it
    bool isNetworkOff = false;
    bool startsAgain = false;
    bool hasFailed = false; // a command or, as it logged an exception, the game
};

} // namespace Driver
