#pragma once

namespace Quorvel::Tillwick {

// Shows the latest message that is due on the player's desktop, and drops earlier ones. For a process of its
// own: the game may be open or not.
void TellMessage();

} // namespace Quorvel::Tillwick
