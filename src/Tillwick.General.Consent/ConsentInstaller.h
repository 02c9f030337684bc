#pragma once

#include "Kiln/container/Container.h"

namespace Quorvel::Tillwick {

// What asks the player for consents and tells the partners, as long as the game runs.
class ConsentInstaller {
public:
    void InstallBindings(Kiln::Container& container) const;
};

} // namespace Quorvel::Tillwick
