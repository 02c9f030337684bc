#pragma once

#include "Kiln/container/Container.h"

namespace Quorvel::Tillwick {

// Binds the services for the player's progress: goals, levels, the calendar and research.
struct ProgressionInstaller {
    void InstallBindings(Kiln::Container& container) const;
};

} // namespace Quorvel::Tillwick
