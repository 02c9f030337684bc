#pragma once

#include "Kiln/container/Container.h"

namespace Quorvel::Tillwick {

// Coupons: their campaigns are read at the start of the game, and the farm has the rest.
struct CouponInstaller {
    void InstallBindings(Kiln::Container& container) const;
};
struct CouponMainInstaller {
    void InstallBindings(Kiln::Container& container) const;
};

} // namespace Quorvel::Tillwick
