#pragma once

#include "Kiln/container/Container.h"

namespace Quorvel::Tillwick {

// The campaigns and settings that the backend sends.
struct RemoteConfigInstaller {
    void InstallBindings(Kiln::Container& container) const;
};

} // namespace Quorvel::Tillwick
