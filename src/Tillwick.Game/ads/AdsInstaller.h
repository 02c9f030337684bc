#pragma once

#include "Kiln/container/Container.h"

namespace Quorvel::Tillwick {

// What a farm has to do with ads.
struct AdsInstaller {
    void InstallBindings(Kiln::Container& container) const;
};

} // namespace Quorvel::Tillwick
