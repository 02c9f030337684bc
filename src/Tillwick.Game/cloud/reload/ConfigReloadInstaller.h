#pragma once

#include "Kiln/container/Container.h"

namespace Quorvel::Tillwick {

// What asks the backend for new campaigns, and loads the farm anew for them.
struct ConfigReloadInstaller {
    void InstallBindings(Kiln::Container& container) const;
};

} // namespace Quorvel::Tillwick
