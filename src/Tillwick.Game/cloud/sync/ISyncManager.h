#pragma once

#include "Kiln/streams/Property.h"
#include "Tillwick.Game/cloud/sync/SyncRequest.h"

#include <string>

namespace Quorvel::Tillwick {

// Keeps the progress on the device and in the cloud in step.
class ISyncManager {
public:
    virtual ~ISyncManager() = default;
    virtual Kiln::ReadOnlyProperty<SyncState> CurrentState() const = 0;
    virtual void Request(const SyncRequest& request) = 0;
    virtual void MarkProgressSynced() = 0;
    // The progress was replaced by this save from the cloud.
    virtual void MarkProgressRestored(const std::string& json) = 0;
};

} // namespace Quorvel::Tillwick
