#pragma once

#include "Kiln/tasks/Task.h"
#include "Tillwick.Core/player/CloudProgress.h"

#include <string>

namespace Quorvel::Tillwick {

// Lets the player choose when the progress in the cloud is not that of the device.
class ICloudSyncConflictResolver {
public:
    virtual ~ICloudSyncConflictResolver() = default;

    // What is shown of the two.
    virtual CloudSyncSnapshotData Local() const = 0;
    virtual CloudSyncSnapshotData Cloud() const = 0;
    // The cloud's progress, and its save; to be given before the player's CloudSyncConflict is set.
    virtual void PresentCloud(CloudSyncSnapshotData cloud, std::string rawJson) = 0;

    virtual Kiln::Task<> ChooseLocal() = 0;
    virtual Kiln::Task<> ChooseCloud() = 0;
    // Goes on with the device's progress for now.
    virtual void PostponeConflict() = 0;
};

} // namespace Quorvel::Tillwick
