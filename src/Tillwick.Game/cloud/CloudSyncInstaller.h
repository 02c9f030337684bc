#pragma once

namespace Kiln {
class Container;
}

namespace Quorvel::Tillwick {

// What logs the player in, and keeps the progress and the cloud in step.
struct CloudSyncInstaller {
    void InstallBindings(Kiln::Container& container) const;
};

} // namespace Quorvel::Tillwick
