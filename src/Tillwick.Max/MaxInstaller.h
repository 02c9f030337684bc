#pragma once

#include "Kiln/container/Container.h"

namespace Quorvel::Tillwick {

// The ad service and its network, which live as long as the game.
struct MaxInstaller {
    void InstallBindings(Kiln::Container& container) const;
};

} // namespace Quorvel::Tillwick
