#include "Tillwick.Game/ui/AndroidBackButtonListener.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<AndroidBackButtonListener> listed;

void AndroidBackButtonListener::Init(const BackButtonRunner& runner, const Kiln::Input& input) {
    _runner = &runner;
    _input = &input;
}

void AndroidBackButtonListener::OnFrame() {
    if (_input->BackKeyReleased()) _runner->InvokeAction();
}

} // namespace Quorvel::Tillwick
