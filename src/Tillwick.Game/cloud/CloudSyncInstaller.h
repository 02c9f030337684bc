#pragma once

namespace Kiln {
class Container;
}

namespace Quorvel::Tillwick {

// Binds the services that log the player in and synchronise the progress with the cloud.
struct CloudSyncInstaller {
    void InstallBindings(Kiln::Container& container) const;
};

} // namespace Quorvel::Tillwick
