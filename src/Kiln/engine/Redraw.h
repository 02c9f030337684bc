#pragma once

namespace Kiln {

// To be called when anything on the screen changes. Frames without such a call are neither laid out nor
// drawn.
void AskForRedraw();
// Returns whether a redraw was requested since the last call.
bool TakeRedrawRequest();

// Changes made while one of these exists count as idle motion, such as plants that sway. While nothing else
// changes, fewer frames are drawn.
class IdleMotion {
public:
    IdleMotion();
    ~IdleMotion();
    IdleMotion(const IdleMotion&) = delete;
    IdleMotion& operator=(const IdleMotion&) = delete;
};
bool TakeIdleRedrawRequest();

} // namespace Kiln
