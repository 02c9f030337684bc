#pragma once

#include "Kiln/container/Container.h"
#include "Tillwick.Game/clock/ServerTimeFetcher.h"
#include "Tillwick.Game/clock/ServerTimeSyncRetry.h"

namespace Quorvel::Tillwick {

// The services that ask for the server's time.
class ServerTimeSyncInstaller {
public:
    void InstallBindings(Kiln::Container& container) const {
        container.Bind<ServerTimeFetcher, IServerTimeFetcher>();
        container.Bind<ServerTimeSyncRetry>().AtStart();
    }
};

} // namespace Quorvel::Tillwick
