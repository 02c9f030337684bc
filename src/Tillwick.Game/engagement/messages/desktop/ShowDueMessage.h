#pragma once

namespace Quorvel::Tillwick {

// Shows the latest due message on the player's desktop, and drops earlier ones. Runs in a process of its own,
// whether the game is open or not.
void ShowDueMessage();

} // namespace Quorvel::Tillwick
