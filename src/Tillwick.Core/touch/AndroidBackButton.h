#pragma once

#include "Tillwick.Core/touch/AndroidBackButtonBehaviour.h"

namespace Quorvel {

// Lets the back key do what the button on the same object does.
class AndroidBackButton : public AndroidBackButtonBehaviour {
protected:
    std::function<void()> createAction() override;
};

} // namespace Quorvel
