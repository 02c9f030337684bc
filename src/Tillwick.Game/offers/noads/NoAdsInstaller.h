#pragma once

#include "Kiln/container/Container.h"

namespace Quorvel::Tillwick {

// Binds the reader of No Ads campaigns for the whole game. NoAdsMainInstaller binds the rest for a farm.
struct NoAdsInstaller {
    void InstallBindings(Kiln::Container& container) const;
};
struct NoAdsMainInstaller {
    void InstallBindings(Kiln::Container& container) const;
};

} // namespace Quorvel::Tillwick
