#pragma once

#include "Kiln/container/Container.h"

namespace Quorvel::Tillwick {

// A farm's services for ads.
struct AdsInstaller {
    void InstallBindings(Kiln::Container& container) const;
};

} // namespace Quorvel::Tillwick
