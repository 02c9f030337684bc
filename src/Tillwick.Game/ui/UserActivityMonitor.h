#pragma once

#include "Kiln/engine/Engine.h"
#include "Kiln/input/Input.h"

// Says when the player is active, for things that shouldn't disturb them.
namespace Quorvel::Tillwick::UserActivityMonitor {

// Sends in each frame in which the phone is touched or other input arrives.
inline Kiln::Stream<bool> Input() { return Kiln::Input::Current().Used; }
// Sends when the game goes to the background or comes back.
inline Kiln::Stream<bool> FocusChanged() { return Kiln::Engine::Current().WhenPaused(); }

} // namespace Quorvel::Tillwick::UserActivityMonitor
