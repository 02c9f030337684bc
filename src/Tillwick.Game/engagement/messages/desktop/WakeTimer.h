#pragma once

#include "Kiln/base/DateTime.h"

#include <vector>

// A timer of the player's systemd, which starts the game with "--tell".
namespace Quorvel::Tillwick::WakeTimer {

// Starts the game at these times (UTC) and no others; without any, removes the timer. A time that passes
// while the computer is off counts after the next login. Works in the background: systemd may be slow.
void Set(const std::vector<Kiln::DateTime>& times);

} // namespace Quorvel::Tillwick::WakeTimer
