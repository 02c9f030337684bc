#pragma once

#include "Kiln/tasks/Task.h"
#include "Tillwick.Core/player/CloudProgress.h"
#include "Tillwick.Game/cloud/sync/CloudCopy.h"

namespace Quorvel::Tillwick {

// Lets the player choose between the progress on the device and that in the cloud.
class ICloudSyncConflictResolver {
public:
    virtual ~ICloudSyncConflictResolver() = default;

    // Summaries of the two farms, which the player compares.
    virtual CloudSyncSnapshotData Local() const = 0;
    virtual CloudSyncSnapshotData Cloud() const = 0;
    // Sets the cloud's progress. To be called before the player's CloudSyncConflict is set.
    virtual void PresentCloud(const CloudCopy& copy) = 0;

    // Each task ends when the choice has been carried out, or the player has been told why it can't be. If
    // another device has saved meanwhile, the conflict stays open and Cloud returns the newer farm.
    virtual Kiln::Task<> ChooseLocal() = 0;
    virtual Kiln::Task<> ChooseCloud() = 0;
    // Continues with the device's progress for now.
    virtual void PostponeConflict() = 0;
};

} // namespace Quorvel::Tillwick
