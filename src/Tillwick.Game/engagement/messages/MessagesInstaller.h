#pragma once

#include "Kiln/container/Container.h"

namespace Quorvel::Tillwick {

// Messages of the device, and the question whether the player wants any.
struct MessagesInstaller {
    void InstallBindings(Kiln::Container& container) const;
};

} // namespace Quorvel::Tillwick
