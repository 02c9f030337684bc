#pragma once

#include "Kiln/container/Container.h"
#include "Tillwick.Game/clock/ServerTimeFetcher.h"
#include "Tillwick.Game/clock/ServerTimeSyncRetry.h"

namespace Quorvel::Tillwick {

// Binds the services that request the server's time.
class ServerTimeSyncInstaller {
public:
    void InstallBindings(Kiln::Container& container) const {
        container.Bind<ServerTimeFetcher, IServerTimeFetcher>();
        container.Bind<ServerTimeSyncRetry>().AtStart();
    }
};

} // namespace Quorvel::Tillwick
