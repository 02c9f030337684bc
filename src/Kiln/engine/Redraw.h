#pragma once

namespace Kiln {

// Whatever changes how the screen looks says so here. A frame in which nobody did is neither laid out nor
// drawn.
void AskForRedraw();
// Whether somebody asked since the last call.
bool TakeRedrawRequest();

// What changes while one of these lives is idle motion, such as plants that sway. It can wait for the next of
// the few frames that are drawn while nothing else happens.
class IdleMotion {
public:
    IdleMotion();
    ~IdleMotion();
    IdleMotion(const IdleMotion&) = delete;
    IdleMotion& operator=(const IdleMotion&) = delete;
};
bool TakeIdleRedrawRequest();

} // namespace Kiln
