#pragma once

#include "Kiln/tasks/Task.h"
#include "ORBSDK.StateMachine/BaseState.h"
#include "Tillwick.Game/analytics/ICloudAnalytics.h"
#include "Tillwick.Game/cloud/sync/CloudCopyTaker.h"
#include "Tillwick.Game/cloud/sync/CloudSaveVersionGuard.h"
#include "Tillwick.Game/cloud/sync/FarmChoice.h"
#include "Tillwick.Game/cloud/sync/KestrunCloudProgressService.h"
#include "Tillwick.Game/cloud/sync/KnownCopies.h"
#include "Tillwick.Game/cloud/sync/SyncManager.h"
#include "Tillwick.Game/save/SaveLoad.h"

#include <optional>

namespace Quorvel::Tillwick {

// Carries out one sync: uploads the progress of this device, unless the cloud has another farm. Then
// ChooseFarm decides which of them to keep.
//
// If the session is lost meanwhile, the machine leaves this state, and the sync is abandoned.
class SyncingSyncState : public BaseState<SyncState> {
public:
    SyncingSyncState(SyncManager& sync, KestrunCloudProgressService& cloud, KnownCopies& known,
                     CloudCopyTaker& taker, CloudSaveVersionGuard& versionGuard, const SaveLoad& saveLoad,
                     const IAppBootState& boot, ICloudAnalytics& analytics)
        : _sync(sync), _cloud(cloud), _known(known), _taker(taker), _versionGuard(versionGuard),
          _saveLoad(saveLoad), _boot(boot), _analytics(analytics) {}

protected:
    void OnActivate() override { Kiln::Forget(RunAsync(), "a sync with the cloud"); }

private:
    Kiln::Task<> RunAsync();
    // Each returns the machine's next state; DownloadAsync returns none if this sync must still upload.
    Kiln::Task<SyncState> Sync();
    Kiln::Task<std::optional<SyncState>> DownloadAsync();
    Kiln::Task<SyncState> DoUploadAsync();
    Kiln::Task<SyncState> Restore(CloudCopy copy);
    SyncState HandleConflict(const CloudCopy& copy);
    SyncState FailUpload(CloudFailureKind kind);

    // isFromElsewhere: the server says that another device has saved the copy.
    FarmChoice Choose(const CloudCopy& copy, bool isFromElsewhere) const;
    // Converts the failure to a CloudRestoreResult or SaveErrorType.
    template <class Error> Error ToError(CloudFailureKind kind) const;
    ConflictContext CaptureContext() const;
    std::int64_t MillisecondsSinceStart() const;
    void ReportRestoreCheckIfBoot(CloudRestoreResult result);

    SyncManager& _sync;
    KestrunCloudProgressService& _cloud;
    KnownCopies& _known;
    CloudCopyTaker& _taker;
    CloudSaveVersionGuard& _versionGuard;
    const SaveLoad& _saveLoad;
    const IAppBootState& _boot;
    ICloudAnalytics& _analytics;
    const SyncRequest _request = _sync.ActiveRequest();
    const ConflictContext _context = CaptureContext();
    double _startedAt = 0;
    bool _restoreCheckReported = _request.HasCheckedCloud;
};

} // namespace Quorvel::Tillwick
