#pragma once

#include "Kiln/controls/Button.h"

namespace Quorvel {

// Closes a menu when its background is tapped, unless its close button is hidden or disabled.
class MenuBackgroundCloser : public Kiln::Component, public Kiln::IPointerClick {
public:
    static void Describe(Kiln::ClassInfo& info);
    void OnPointerClick(const Kiln::PointerEvent&) override;

    Kiln::Ref<Kiln::Button> backButton; // closes the menu
};

} // namespace Quorvel
