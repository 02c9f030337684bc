#pragma once

#include "Kiln/container/Container.h"

namespace Quorvel::Tillwick {

// The services of a running farm.
struct FarmInstaller {
    void InstallBindings(Kiln::Container& container) const;
};

} // namespace Quorvel::Tillwick
