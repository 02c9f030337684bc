#pragma once

#include "Kiln/tasks/Task.h"

namespace Quorvel {

// Loads bundles of content.
class IManifestLoadService {
public:
    virtual ~IManifestLoadService() = default;
    // Loads the bundles with the priority Always.
    virtual Kiln::Task<> LoadAllAlwaysAsync() = 0;
};

} // namespace Quorvel
