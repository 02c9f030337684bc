#pragma once

#include "Kiln/container/Container.h"

namespace Quorvel::Tillwick {

// Binds what belongs to the shown location: its record, its tables, and all that multiplies its crop.
struct LocationInstaller {
    void InstallBindings(Kiln::Container& container) const;
};

} // namespace Quorvel::Tillwick
