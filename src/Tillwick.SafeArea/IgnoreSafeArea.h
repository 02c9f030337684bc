#pragma once

#include "Kiln/objects/Component.h"

namespace Quorvel {

// Covers the whole screen even if its parent stays in the safe area: for shades and backgrounds.
class IgnoreSafeArea : public Kiln::Component {
public:
    void OnEnabled() override { Fit(); }
    void OnLateFrame() override { Fit(); }

private:
    void Fit();
};

} // namespace Quorvel
