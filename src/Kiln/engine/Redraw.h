#pragma once

namespace Kiln {

// Whatever changes how the screen looks says so here. A frame in which nobody did is neither laid out nor
// drawn.
void AskForRedraw();
// Whether somebody asked since the last call.
bool TakeRedrawRequest();

} // namespace Kiln
