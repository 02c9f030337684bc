#pragma once

#include "Kiln/container/Container.h"

namespace Quorvel::Tillwick {

// Binds the services for crops' cards and shoeboxes.
struct CardsInstaller {
    void InstallBindings(Kiln::Container& container) const;
};

} // namespace Quorvel::Tillwick
