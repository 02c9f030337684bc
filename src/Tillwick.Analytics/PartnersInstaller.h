#pragma once

#include "Kiln/container/Container.h"

namespace Quorvel::Tillwick {

// Binds the partners that learn how the game is played and where it crashes. They live as long as the game.
struct PartnersInstaller {
    void InstallBindings(Kiln::Container& container) const;
};

} // namespace Quorvel::Tillwick
