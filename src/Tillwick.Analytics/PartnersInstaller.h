#pragma once

#include "Kiln/container/Container.h"

namespace Quorvel::Tillwick {

// The partners who hear how the game is played and where it crashes. They live as long as the application.
struct PartnersInstaller {
    void InstallBindings(Kiln::Container& container) const;
};

} // namespace Quorvel::Tillwick
