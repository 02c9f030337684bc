#pragma once

#include "Kiln/container/Container.h"

namespace Quorvel::Tillwick {

// Binds the crops' cards and the shoeboxes that bring their pieces.
struct CardsInstaller {
    void InstallBindings(Kiln::Container& container) const;
};

} // namespace Quorvel::Tillwick
