#include "Tillwick.Core/touch/BackButtonRunner.h"

namespace Quorvel {

void BackButtonRunner::InvokeAction() const {
    if (BackStack.empty()) return;
    const Action latest = BackStack.back(); // it may take itself out while it runs
    (*latest)();
}

} // namespace Quorvel
