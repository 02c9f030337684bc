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

    // Draws it around its object's origin; the painter stands at the object's place.
    virtual void Draw(Painter& painter) const = 0;

    // What it covers, seen from its object: the object's rectangle, if it doesn't say otherwise.
    virtual Rect Bounds() const;

    // Whether a finger at this point, seen from the object, touches it. The base takes its bounds. It is
    // asked from the front to the back until one says yes.
    virtual bool IsHit(Vector2 local);

    // How much room it would like to have, for layouts.
    virtual Vector2 PreferredSize() const { return {}; }

    const Colour& GetColour() const { return _colour; }
    void SetColour(Colour colour);

    bool IsTouchable = true;

    // On the same canvas or under the same camera, higher ones lie in front. Equal ones lie as in the tree:
    // children in front of their parent, and later siblings in front of earlier ones.
    int GetOrder() const { return _order; }
    void SetOrder(int order);

protected:
    // It looks different now: the screen is drawn anew, if it can be seen at all.
    void Changed() const;

private:
    Colour _colour;
    int _order = 0;
};

} // namespace Kiln
