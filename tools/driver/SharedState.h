#pragma once

#include "Kiln/engine/ManualTime.h"
#include "Kiln/objects/Vector.h"

namespace Driver {

// State that outlives the game's process: each restart of the game begins a new process, and all share this.
struct SharedState {
    int line = 0; // number of the script's last line that was read
    std::int64_t utcTicks = Kiln::ManualTime().UtcTicks();
    double hoursAheadOfUtc = 0; // the phone's time zone
    Kiln::Vector2 windowSize{1080, 1920};
    char backendTrouble[32] = "well"; // a fault, as StandIn::Tell takes it
    bool isNetworkOff = false;
    bool startsAgain = false;
    bool hasFailed = false; // a command has failed, or the game has logged an error
};

} // namespace Driver
