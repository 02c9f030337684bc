#pragma once

#include "Kiln/controls/Button.h"

namespace Quorvel {

// Closes a menu when its background is tapped.
class MenuBackgroundCloser : public Kiln::Component, public Kiln::IPointerClick {
public:
    static void Describe(Kiln::ClassInfo& info);
    void OnPointerClick(const Kiln::PointerEvent&) override { backButton->Click(); }

    Kiln::Ref<Kiln::Button> backButton; // the one that closes the menu
};

} // namespace Quorvel
