#pragma once

#include "Kiln/container/Container.h"

namespace Quorvel::Tillwick {

// The ads between two parts of the game.
class InterstitialAdsInstaller {
public:
    void InstallBindings(Kiln::Container& container) const;
};

} // namespace Quorvel::Tillwick
