#pragma once

#include "Kiln/objects/SceneObject.h"

namespace Quorvel::Tillwick {

// Gems are paid by a second tap: the first one turns the button to its confirmation. Every view with one
// follows this, and turns it back at any value.
struct ScrollButtonResetHelper {
    const Kiln::Subject<bool> ConfirmationResets;
};

// Turns confirmations back when the list that they stand in is opened or scrolled.
class ResetConfirmationOnScrollAndEnable : public Kiln::Component {
public:
    void OnCreated() override;

private:
    Kiln::Need<const ScrollButtonResetHelper> _resetHelper{*this};
};

} // namespace Quorvel::Tillwick
