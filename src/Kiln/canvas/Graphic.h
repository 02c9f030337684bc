#pragma once

#include "Kiln/objects/Component.h"
#include "Kiln/objects/Vector.h"

namespace Kiln {

class Painter;

// Base of everything that can be seen or touched: images, texts, sprites, touch areas.
class Graphic : public Component {
public:
    static void Describe(ClassInfo& info);

    // Draws it around its object's origin; the painter stands at the object's place.
    virtual void Draw(Painter& painter) const = 0;

    // Whether a finger at this point, seen from the object, touches it. The base takes its rectangle. It is
    // asked from the front to the back until one says yes.
    virtual bool IsHit(Vector2 local);

    const Colour& GetColour() const { return _colour; }
    void SetColour(Colour colour);

    bool IsTouchable = true;

private:
    Colour _colour;
};

} // namespace Kiln
