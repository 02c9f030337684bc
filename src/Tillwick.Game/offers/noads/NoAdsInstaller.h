#pragma once

#include "Kiln/container/Container.h"

namespace Quorvel::Tillwick {

// A game without ads: its campaigns are read at the start of the game, and the farm has the rest.
struct NoAdsInstaller {
    void InstallBindings(Kiln::Container& container) const;
};
struct NoAdsMainInstaller {
    void InstallBindings(Kiln::Container& container) const;
};

} // namespace Quorvel::Tillwick
