#pragma once

#include "Kiln/container/Container.h"

namespace Quorvel::Tillwick {

// Binds what understands the campaigns of gem offers.
struct GemOfferInstaller {
    void InstallBindings(Kiln::Container& container) const;
};

// Binds what runs the offer on a farm.
struct GemOfferMainInstaller {
    void InstallBindings(Kiln::Container& container) const;
};

} // namespace Quorvel::Tillwick
