#pragma once

#include "Kiln/objects/Component.h"
#include "Kiln/objects/Vector.h"

namespace Kiln {

class Painter;

// Base of everything that can be seen or touched: images, texts, sprites, touch areas.
class Graphic : public Component {
public:
    static void Describe(ClassInfo& info);

    void OnEnabled() override;
    void OnDisabled() override;

    // Draws the graphic in its object's coordinates.
    virtual void Draw(Painter& painter) const = 0;

    // The area it covers, in its object's coordinates. By default, this is the object's rectangle.
    virtual Rect Bounds() const;

    // Whether a touch at this point, in the object's coordinates, hits it: by default, if it is in the
    // bounds. Graphics are asked from front to back until one returns true.
    virtual bool IsHit(Vector2 local);

    // The size that suits its content, for layouts.
    virtual Vector2 PreferredSize() const { return {}; }

    const Colour& GetColour() const { return _colour; }
    void SetColour(Colour colour);

    bool IsTouchable = true;

    // Graphics with a higher order lie in front of others on the same canvas or camera. Equal ones lie as in
    // the tree: children in front of their parent, and later siblings in front of earlier ones.
    int GetOrder() const { return _order; }
    void SetOrder(int order);

protected:
    // Asks for a redraw after a change of its look, unless it is inactive.
    void Changed() const;

private:
    Colour _colour;
    int _order = 0;
};

} // namespace Kiln
