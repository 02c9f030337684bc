#pragma once

#include "Kiln/container/Container.h"

namespace Quorvel::Tillwick {

// Binds what understands the campaigns of chain offers.
struct ChainOfferInstaller {
    void InstallBindings(Kiln::Container& container) const;
};

// Binds what runs the offer on a farm.
struct ChainOfferMainInstaller {
    void InstallBindings(Kiln::Container& container) const;
};

} // namespace Quorvel::Tillwick
