#pragma once

#include "Kiln/tasks/Task.h"
#include "ORBSDK.StateMachine/BaseState.h"
#include "Tillwick.Core/network/ITimeService.h"
#include "Tillwick.Core/scene/SceneServiceProvider.h"
#include "Tillwick.Game/cloud/sync/CloudSaveVersionGuard.h"
#include "Tillwick.Game/cloud/sync/SyncManager.h"
#include "Tillwick.Game/cloud/sync/conflict/ServerForcedApplyService.h"

namespace Quorvel::Tillwick {

class ICloudSyncConflictResolver;
class PlayerData;

// The cloud has another farm than this device. Unless the server decides, the player is asked as soon as a
// farm is shown. If the player leaves that farm without an answer, the next farm asks again.
class ConflictSyncState : public BaseState<SyncState> {
public:
    ConflictSyncState(SyncManager& sync, ServerForcedApplyService& forcedApply,
                      CloudSaveVersionGuard& versionGuard, const ISceneServiceProvider<PlayerData>& player,
                      const ISceneServiceProvider<ICloudSyncConflictResolver>& resolver,
                      const ITimeService& timeService, ICloudAnalytics& analytics)
        : _sync(sync), _forcedApply(forcedApply), _versionGuard(versionGuard), _player(player),
          _resolver(resolver), _timeService(timeService), _analytics(analytics) {}

protected:
    void OnActivate() override;

private:
    Kiln::Task<> ApplyForced();
    void PresentWhenPossible();
    void Present(ICloudSyncConflictResolver& resolver);

    SyncManager& _sync;
    ServerForcedApplyService& _forcedApply;
    CloudSaveVersionGuard& _versionGuard;
    const ISceneServiceProvider<PlayerData>& _player;
    const ISceneServiceProvider<ICloudSyncConflictResolver>& _resolver;
    const ITimeService& _timeService;
    ICloudAnalytics& _analytics;
    PendingConflictPayload _conflict;
    Kiln::Subscription _answer; // waits for the player's answer on the farm that is shown
};

} // namespace Quorvel::Tillwick
