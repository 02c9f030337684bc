#pragma once

#include "Kiln/container/Container.h"

namespace Quorvel::Tillwick {

// Binds the shop of the farm, and what sells products for money there.
struct StoreInstaller {
    void InstallBindings(Kiln::Container& container) const;
};

} // namespace Quorvel::Tillwick
