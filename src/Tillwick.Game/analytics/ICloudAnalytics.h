#pragma once

#include "Tillwick.Game/cloud/sync/SyncRequest.h"

#include <cstdint>

namespace Quorvel::Tillwick {

enum class ConflictChoice { Local, Cloud };
// When the conflict between two farms was found.
enum class ConflictContext { FirstLaunchDeferred, LaunchCheck, InSessionReconnect };
// The result of looking for progress in the cloud at the start of the game.
enum class CloudRestoreResult { Found, NotFound, Timeout, ServerError, Offline };
enum class SaveErrorType { Offline, Timeout, ServerError };

// Reports how cloud saves are restored, compared and uploaded.
class ICloudAnalytics {
public:
    virtual ~ICloudAnalytics() = default;
    // A deferred check is one that ended only after the farm had opened.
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
    // The game has taken the cloud's farm without asking the player.
    virtual void MarkCloudAutoRestored() = 0;
};

} // namespace Quorvel::Tillwick
