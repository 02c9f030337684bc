#pragma once

#include "Kiln/container/Container.h"

namespace Quorvel::Tillwick {

// Binds what chain offers need as long as the game runs.
struct ChainOfferInstaller {
    void InstallBindings(Kiln::Container& container) const;
};

// Binds what chain offers need on a farm.
struct ChainOfferMainInstaller {
    void InstallBindings(Kiln::Container& container) const;
};

} // namespace Quorvel::Tillwick
