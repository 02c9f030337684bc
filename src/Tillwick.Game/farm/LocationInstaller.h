#pragma once

#include "Kiln/container/Container.h"

namespace Quorvel::Tillwick {

// Binds the record and tables of the farm on the screen, and everything that multiplies its crop.
struct LocationInstaller {
    void InstallBindings(Kiln::Container& container) const;
};

} // namespace Quorvel::Tillwick
