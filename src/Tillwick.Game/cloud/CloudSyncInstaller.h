#pragma once

#include "Kiln/container/Container.h"
#include "Tillwick.Game/cloud/NoSync.h"
#include "Tillwick.Game/cloud/sync/ProgressSnapshotProvider.h"

namespace Quorvel::Tillwick {

// What keeps the progress and the cloud in step.
class CloudSyncInstaller {
public:
    void InstallBindings(Kiln::Container& container) const {
        container.Bind<ProgressSnapshotProvider, IProgressSnapshotProvider>();
        container.Bind<NoSync, ISyncManager>();
    }
};

} // namespace Quorvel::Tillwick
