#pragma once

#include "Kiln/canvas/Image.h"
#include "Kiln/objects/SceneObject.h"

#include <vector>

namespace Quorvel::Tillwick {

// The pictures of a silo: each look has its own walls and lid, and a window shows the coins.
class SiloLook : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);

    void SetLook(int visualLevel);
    void SetFill(float share);
    // A look that the player hasn't reached yet is a dark shape.
    void SetKnown(bool known);

private:
    Kiln::Ref<Kiln::Image> _walls;
    Kiln::Ref<Kiln::Image> _lid;
    Kiln::Ref<Kiln::Image> _coins;
    Kiln::Ref<Kiln::SceneObject> _window; // with the coins
    Kiln::Colour _unknown;
};

} // namespace Quorvel::Tillwick
