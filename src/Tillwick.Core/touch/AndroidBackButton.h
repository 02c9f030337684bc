#pragma once

#include "Kiln/controls/Button.h"
#include "Tillwick.Core/touch/AndroidBackButtonBehaviour.h"

namespace Quorvel {

// Makes the back key press a button. While the button can't be tapped, the key does nothing.
class AndroidBackButton : public AndroidBackButtonBehaviour {
public:
    static void Describe(Kiln::ClassInfo& info);

    Kiln::Ref<Kiln::Button> Button; // by default the one on the same object

protected:
    std::function<void()> createAction() override;
};

} // namespace Quorvel
