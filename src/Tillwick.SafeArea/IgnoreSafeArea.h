#pragma once

#include "Kiln/objects/SceneObject.h"

namespace Quorvel {

// Lets a background cover the whole canvas, whatever panel holds it.
class IgnoreSafeArea : public Kiln::Component {
public:
    void OnLateFrame() override { Fit(); }
    void Fit();
};

} // namespace Quorvel
