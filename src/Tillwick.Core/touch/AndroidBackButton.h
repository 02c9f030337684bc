#pragma once

#include "Kiln/controls/Button.h"
#include "Tillwick.Core/touch/AndroidBackButtonBehaviour.h"

namespace Quorvel {

// Lets the back key do what a button does. While that can't be tapped, the key does nothing.
class AndroidBackButton : public AndroidBackButtonBehaviour {
public:
    static void Describe(Kiln::ClassInfo& info);

    Kiln::Ref<Kiln::Button> Button; // the one on the same object, if none is set

protected:
    std::function<void()> createAction() override;
};

} // namespace Quorvel
