#pragma once

#include "Kiln/container/Container.h"

namespace Quorvel::Tillwick {

// What asks the player for consents and tells the partners, as long as the game runs.
struct ConsentInstaller {
    void InstallBindings(Kiln::Container& container) const;
};

} // namespace Quorvel::Tillwick
