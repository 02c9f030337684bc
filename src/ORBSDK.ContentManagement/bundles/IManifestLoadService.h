#pragma once

#include "Kiln/tasks/Task.h"

namespace Quorvel {

// Loads bundles of content.
class IManifestLoadService {
public:
    virtual ~IManifestLoadService() = default;
    // Those that the game can't be without.
    virtual Kiln::Task<> LoadAllAlwaysAsync() = 0;
};

} // namespace Quorvel
