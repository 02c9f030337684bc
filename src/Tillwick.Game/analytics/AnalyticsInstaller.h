#pragma once

#include "Kiln/container/Container.h"

namespace Quorvel::Tillwick {

// What is reported of a visit to a farm.
struct AnalyticsInstaller {
    void InstallBindings(Kiln::Container& container) const;
};

} // namespace Quorvel::Tillwick
