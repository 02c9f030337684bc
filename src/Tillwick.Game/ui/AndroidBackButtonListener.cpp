/*
 * Asks in each frame whether the back key was released and then invokes the runner's action.
 */
#include "Tillwick.Game/ui/AndroidBackButtonListener.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<AndroidBackButtonListener> listed;

void AndroidBackButtonListener::OnFrame() {
    if (_input->BackKeyReleased()) _runner->InvokeAction();
}

} // namespace Quorvel::Tillwick
