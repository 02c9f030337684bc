#pragma once

#include "Kiln/container/Container.h"

namespace Quorvel::Tillwick {

// Binds what sells things for gems, and what the pets bring.
struct GemShopInstaller {
    void InstallBindings(Kiln::Container& container) const;
};

} // namespace Quorvel::Tillwick
