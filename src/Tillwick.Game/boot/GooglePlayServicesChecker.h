#pragma once

#include "Kiln/base/ApplicationFacts.h"

namespace Quorvel::Tillwick {

// The game starts only on a device with current services.
struct GooglePlayServicesChecker {
    static bool UpToDate() { return Kiln::ApplicationFacts::Current().areServicesUpToDate(); }
};

} // namespace Quorvel::Tillwick
