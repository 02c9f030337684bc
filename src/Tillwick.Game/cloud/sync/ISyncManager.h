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
    // Whether the progress on the device is known to be in step with the cloud.
    virtual Kiln::ReadOnlyProperty<bool> ProgressSynced() const = 0;
    // The last save that this device has uploaded in this run of the game. Empty before the first upload, and
    // when another device may have saved since.
    virtual Kiln::ReadOnlyProperty<std::string> UploadedSave() const = 0;
    // Sends each save from the cloud that replaces the progress, before ProgressSynced changes.
    virtual Kiln::Stream<std::string> ProgressRestored() const = 0;

    // Asks for a sync. Whether there is one depends on the connection, and on how long ago the last one was.
    virtual void Request(const SyncRequest& request) = 0;
    virtual void MarkProgressSynced() = 0;
    // To be called when this save from the cloud has replaced the progress.
    virtual void MarkProgressRestored(const std::string& json) = 0;
};

} // namespace Quorvel::Tillwick
