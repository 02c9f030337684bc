/*
 * Ends the transition that hides the loading, if there is one, and then logs the arrival.
 */
#include "Tillwick.Game/config/MainArguments.h"

#include "Tillwick.Core/log/Debuggable.h"
#include "Tillwick.Game/ui/parts/TransitionAnimator.h"

namespace Quorvel::Tillwick {

void MainArguments::MainLoaded() const {
    if (Transition) Transition->EndTransition();
    Debuggable::debug(*this, "Main loaded");
}

} // namespace Quorvel::Tillwick
