#pragma once

#include "Kiln/container/Container.h"

namespace Quorvel::Tillwick {

// Binds what leads the player on: goals, levels and what they pay.
struct ProgressionInstaller {
    void InstallBindings(Kiln::Container& container) const;
};

} // namespace Quorvel::Tillwick
