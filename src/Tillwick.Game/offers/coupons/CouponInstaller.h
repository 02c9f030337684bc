#pragma once

#include "Kiln/container/Container.h"

namespace Quorvel::Tillwick {

// Binds the reader of coupon campaigns for the whole game. CouponMainInstaller binds the rest for a farm.
struct CouponInstaller {
    void InstallBindings(Kiln::Container& container) const;
};
struct CouponMainInstaller {
    void InstallBindings(Kiln::Container& container) const;
};

} // namespace Quorvel::Tillwick
