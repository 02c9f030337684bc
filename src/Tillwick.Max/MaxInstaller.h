#pragma once

#include "Kiln/container/Container.h"

namespace Quorvel::Tillwick {

// The ad service and its network, which live as long as the game.
class MaxInstaller {
public:
    void InstallBindings(Kiln::Container& container) const;
};

} // namespace Quorvel::Tillwick
