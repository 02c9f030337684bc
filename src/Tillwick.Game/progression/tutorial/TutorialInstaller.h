#pragma once

#include "Kiln/container/Container.h"

namespace Quorvel::Tillwick {

// Binds the tutorial's services, which only the main farm has.
struct TutorialInstaller {
    void InstallBindings(Kiln::Container& container) const;
};

} // namespace Quorvel::Tillwick
