#pragma once

#include "Kiln/container/Container.h"

namespace Quorvel::Tillwick {

// Binds the services that ask the player for consents and pass them to the partners. They live as long as the
// game.
struct ConsentInstaller {
    void InstallBindings(Kiln::Container& container) const;
};

} // namespace Quorvel::Tillwick
