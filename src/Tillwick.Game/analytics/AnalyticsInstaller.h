#pragma once

#include "Kiln/container/Container.h"

namespace Quorvel::Tillwick {

// The services that report on a visit to a farm.
struct AnalyticsInstaller {
    void InstallBindings(Kiln::Container& container) const;
};

} // namespace Quorvel::Tillwick
