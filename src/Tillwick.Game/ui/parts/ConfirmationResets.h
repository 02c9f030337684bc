#pragma once

#include "Kiln/objects/SceneObject.h"

namespace Quorvel::Tillwick {

// Some buttons take a second tap: the first one turns them into a confirmation. Views with such a
// button turn it back whenever this sends.
struct ScrollButtonResetHelper {
    const Kiln::Subject<bool> ConfirmationResets;
};

// Turns confirmations back when their list is opened or scrolled.
class ResetConfirmationOnScrollAndEnable : public Kiln::Component {
public:
    void OnCreated() override;

private:
    Kiln::Need<const ScrollButtonResetHelper> _resetHelper{*this};
};

} // namespace Quorvel::Tillwick
