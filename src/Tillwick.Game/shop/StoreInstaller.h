#pragma once

#include "Kiln/container/Container.h"

namespace Quorvel::Tillwick {

// Binds the services of the farm's shop and of purchases for money.
struct StoreInstaller {
    void InstallBindings(Kiln::Container& container) const;
};

} // namespace Quorvel::Tillwick
