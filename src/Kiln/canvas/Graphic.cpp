/*
 * Holds the colour and order that graphics share, and asks for a redraw when one of them changes
 * or a graphic comes or goes.
 */
#include "Kiln/canvas/Graphic.h"

#include "Kiln/engine/Redraw.h"
#include "Kiln/objects/Class.h"

namespace Kiln {

void Graphic::Describe(ClassInfo& info) {
    Class<Graphic>(info)
        .Field("Colour", &Graphic::_colour)
        .Field("Touchable", &Graphic::IsTouchable)
        .Field("Order", &Graphic::_order)
        .Operation("SetColour", &Graphic::SetColour)
        .Operation("SetOrder", &Graphic::SetOrder);
}

void Graphic::OnEnabled() { AskForRedraw(); }

void Graphic::OnDisabled() { AskForRedraw(); }

Rect Graphic::Bounds() const { return Object().transform.LocalRect(); }

// Bounds is virtual, so a class that overrides it gets a matching touch area too.
bool Graphic::IsHit(Vector2 local) { return Bounds().Contains(local); }

void Graphic::SetColour(Colour colour) {
    if (_colour == colour) return;
    _colour = colour;
    Changed();
}

void Graphic::SetOrder(int order) {
    if (_order == order) return;
    _order = order;
    Changed();
}

// A change to an inactive graphic isn't lost: OnEnabled asks for a redraw when it appears.
void Graphic::Changed() const {
    if (IsActive()) AskForRedraw();
}

} // namespace Kiln
