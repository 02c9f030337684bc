#pragma once

#include "Kiln/container/Container.h"

namespace Quorvel::Tillwick {

// The campaigns and settings that the backend sends.
struct RemoteConfigInstaller {
    void InstallBindings(Kiln::Container& container) const;
};

// What asks for new ones, and loads the farm anew for them.
struct ConfigReloadInstaller {
    void InstallBindings(Kiln::Container& container) const;
};

} // namespace Quorvel::Tillwick
