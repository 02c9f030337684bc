#pragma once

#include "Kiln/base/ApplicationFacts.h"

namespace Quorvel::Tillwick {

// The game doesn't start if the device's services are outdated.
struct GooglePlayServicesChecker {
    static bool UpToDate() { return Kiln::ApplicationFacts::Current().areServicesUpToDate(); }
};

} // namespace Quorvel::Tillwick
