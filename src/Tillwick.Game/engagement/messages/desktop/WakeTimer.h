#pragma once

#include "Kiln/base/DateTime.h"

#include <vector>

// A timer of the player's systemd, which starts the game with "--tell".
namespace Quorvel::Tillwick::WakeTimer {

// At these times (UTC) and no others; without any there is no timer. One that passes while the computer is
// off comes after the next login. Systemd may take its time, for which nobody waits.
void Set(const std::vector<Kiln::DateTime>& times);

} // namespace Quorvel::Tillwick::WakeTimer
