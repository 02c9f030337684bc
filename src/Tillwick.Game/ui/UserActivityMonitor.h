#pragma once

#include "Kiln/engine/Engine.h"
#include "Kiln/input/Input.h"

// Tells when the player does anything, for what should not disturb him.
namespace Quorvel::Tillwick::UserActivityMonitor {

// In each frame in which the phone is touched or a key is held.
inline Kiln::Stream<bool> Input() { return Kiln::Input::Current().Used; }
// The game goes to the background, or comes back.
inline Kiln::Stream<bool> FocusChanged() { return Kiln::Engine::Current().WhenPaused(); }

} // namespace Quorvel::Tillwick::UserActivityMonitor
