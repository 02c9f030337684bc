#pragma once

#include "Kiln/container/Container.h"

namespace Quorvel::Tillwick {

// The ads between two parts of the game.
struct InterstitialAdsInstaller {
    void InstallBindings(Kiln::Container& container) const;
};

} // namespace Quorvel::Tillwick
