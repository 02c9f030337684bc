#include "Tillwick.Core/touch/BackButtonRunner.h"

namespace Quorvel {

void BackButtonRunner::InvokeAction() const {
    if (BackStack.empty()) return;
    const Action latest = BackStack.back(); // a copy, because the action may remove itself
    (*latest)();
}

} // namespace Quorvel
