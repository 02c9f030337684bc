#include "Kiln/canvas/Graphic.h"

#include "Kiln/engine/Redraw.h"
#include "Kiln/objects/Class.h"

namespace Kiln {

void Graphic::Describe(ClassInfo& info) {
    Class<Graphic>(info)
        .Field("Colour", &Graphic::_colour)
        .Field("Touchable", &Graphic::IsTouchable)
        .Operation("SetColour", &Graphic::SetColour);
}

bool Graphic::IsHit(Vector2 local) {
    return Object().transform.LocalRect().Contains(local);
}

void Graphic::SetColour(Colour colour) {
    if (_colour == colour) return;
    _colour = colour;
    AskForRedraw();
}

} // namespace Kiln
