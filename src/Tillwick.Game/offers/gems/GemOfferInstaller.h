#pragma once

#include "Kiln/container/Container.h"

namespace Quorvel::Tillwick {

// Binds what gem offers need as long as the game runs.
struct GemOfferInstaller {
    void InstallBindings(Kiln::Container& container) const;
};

// Binds what gem offers need on a farm.
struct GemOfferMainInstaller {
    void InstallBindings(Kiln::Container& container) const;
};

} // namespace Quorvel::Tillwick
