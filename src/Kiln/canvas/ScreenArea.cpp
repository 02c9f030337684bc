/*
 * Keeps the screen's size and margins as state shared by the whole program, and works out the safe
 * area anew at each call.
 */
#include "Kiln/canvas/ScreenArea.h"

#include "Kiln/engine/Redraw.h"

namespace Kiln {

namespace {
Vector2 lowerMargins;
Vector2 upperMargins;
} // namespace

Property<Vector2>& ScreenSize() {
    static Property<Vector2> size(Vector2{1080, 1920});
    return size;
}

// With 50 pixels below and 100 above, a height of 1920 leaves 1770, starting at 50.
Rect SafeArea() { return {lowerMargins, ScreenSize().Value() - lowerMargins - upperMargins}; }

void SetSafeMargins(float left, float right, float top, float bottom) {
    lowerMargins = {left, bottom};
    upperMargins = {right, top};
    AskForRedraw();
}

} // namespace Kiln
