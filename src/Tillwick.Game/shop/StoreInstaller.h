#pragma once

#include "Kiln/container/Container.h"

namespace Quorvel::Tillwick {

// Binds what sells products for money on the farm.
struct StoreInstaller {
    void InstallBindings(Kiln::Container& container) const;
};

} // namespace Quorvel::Tillwick
