#pragma once

#include "Tillwick.Game/cloud/sync/SyncRequest.h"

#include <cstdint>

namespace Quorvel::Tillwick {

enum class ConflictChoice { Local, Cloud };
// When two farms were found to differ.
enum class ConflictContext { FirstLaunchDeferred, LaunchCheck, InSessionReconnect };
// What the start of the game found out about progress in the cloud.
enum class CloudRestoreResult { Found, NotFound, Timeout, ServerError, Offline };
enum class SaveErrorType { Offline, Timeout, ServerError };

// Reports of how the progress in the cloud and on the device came together.
class ICloudAnalytics {
public:
    virtual ~ICloudAnalytics() = default;
    // A check that is deferred came only after the farm was open.
    virtual void ReportRestoreCheck(CloudRestoreResult result, bool isFirstLaunch, std::int64_t latencyMs,
                                    bool isDeferred) = 0;
    virtual void ReportProgressRestored(std::int32_t level, std::int32_t harvestsDone,
                                        std::int64_t downloadMs) = 0;
    virtual void ReportConflictShown(std::int32_t localLevel, std::int32_t cloudLevel,
                                     std::int64_t hoursSinceCloudSave, ConflictContext context) = 0;
    virtual void ReportConflictResolved(ConflictChoice choice, std::int32_t localLevel,
                                        std::int32_t cloudLevel) = 0;
    virtual void ReportSaveFailed(SyncReason reason, SaveErrorType error) = 0;
    virtual void MarkSaveSucceeded() = 0;
    // A new installation has begun with the player's farm from the cloud.
    virtual void MarkCloudAutoRestored() = 0;
};

} // namespace Quorvel::Tillwick
