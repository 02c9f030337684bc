#pragma once

#include "Kiln/container/Container.h"

namespace Quorvel::Tillwick {

// Binds what offers of all kinds need on the farm.
struct OffersInstaller {
    void InstallBindings(Kiln::Container& container) const;
};

} // namespace Quorvel::Tillwick
