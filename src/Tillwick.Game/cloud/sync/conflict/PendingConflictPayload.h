#pragma once

#include "Tillwick.Game/analytics/ICloudAnalytics.h"
#include "Tillwick.Game/cloud/sync/CloudCopy.h"

namespace Quorvel::Tillwick {

// Another farm that a sync has found in the cloud, and the circumstances.
struct PendingConflictPayload : CloudCopy {
    SyncReason Reason = SyncReason::LevelCompletion;
    ConflictContext Context = ConflictContext::LaunchCheck;
};

} // namespace Quorvel::Tillwick
