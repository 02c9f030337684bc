#pragma once

#include "Kiln/tasks/Task.h"
#include "Tillwick.Core/player/CloudProgress.h"
#include "Tillwick.Game/cloud/sync/CloudCopy.h"

namespace Quorvel::Tillwick {

// Lets the player choose when the progress in the cloud is not that of the device.
class ICloudSyncConflictResolver {
public:
    virtual ~ICloudSyncConflictResolver() = default;

    // What is shown of the two.
    virtual CloudSyncSnapshotData Local() const = 0;
    virtual CloudSyncSnapshotData Cloud() const = 0;
    // The cloud's progress; to be given before the player's CloudSyncConflict is set.
    virtual void PresentCloud(const CloudCopy& copy) = 0;

    // Each ends when the choice is carried out, or when the player has learned why it can't be. Then the
    // conflict stays open. Cloud is another farm afterwards if the one that was shown has gone on.
    virtual Kiln::Task<> ChooseLocal() = 0;
    virtual Kiln::Task<> ChooseCloud() = 0;
    // Goes on with the device's progress for now.
    virtual void PostponeConflict() = 0;
};

} // namespace Quorvel::Tillwick
