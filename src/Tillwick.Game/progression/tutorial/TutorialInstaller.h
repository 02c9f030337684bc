#pragma once

#include "Kiln/container/Container.h"

namespace Quorvel::Tillwick {

// Binds the tutorial, which the main farm alone has.
struct TutorialInstaller {
    void InstallBindings(Kiln::Container& container) const;
};

} // namespace Quorvel::Tillwick
