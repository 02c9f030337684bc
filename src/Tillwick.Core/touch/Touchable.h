#pragma once

#include "Kiln/canvas/Graphic.h"

namespace Quorvel {

// An area that can't be seen but takes touches, so that nothing beneath it gets them.
class Touchable : public Kiln::Graphic {
public:
    static void Describe(Kiln::ClassInfo& info);
    void OnEnabled() override;
    void Draw(Kiln::Painter&) const override {}
};

} // namespace Quorvel
