#pragma once

#include "Kiln/container/Container.h"

namespace Quorvel::Tillwick {

// The services that show interstitials.
struct InterstitialAdsInstaller {
    void InstallBindings(Kiln::Container& container) const;
};

} // namespace Quorvel::Tillwick
