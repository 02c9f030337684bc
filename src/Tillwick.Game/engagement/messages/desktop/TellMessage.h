#pragma once

namespace Quorvel::Tillwick {

// Shows the newest message whose time has come on the player's desktop, and forgets those before it. For a
// program that does nothing else: the game may be open or not.
void TellMessage();

} // namespace Quorvel::Tillwick
