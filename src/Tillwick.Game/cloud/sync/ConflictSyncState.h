#pragma once

#include "ORBSDK.StateMachine/BaseState.h"
#include "Tillwick.Core/network/ITimeService.h"
#include "Tillwick.Core/scene/SceneServiceProvider.h"
#include "Tillwick.Game/analytics/ICloudAnalytics.h"
#include "Tillwick.Game/cloud/sync/CloudCopyTaker.h"
#include "Tillwick.Game/cloud/sync/SyncManager.h"

namespace Quorvel::Tillwick {

class ICloudSyncConflictResolver;
class PlayerData;

// The cloud has another farm than this device. Unless the server decides, the player is asked, as soon as a
// farm is shown. A farm that is left without an answer leaves the question to the next one.
class ConflictSyncState : public BaseState<SyncState> {
public:
    ConflictSyncState(SyncManager& sync, CloudCopyTaker& taker, CloudSaveVersionGuard& versionGuard,
                      const ISceneServiceProvider<PlayerData>& player,
                      const ISceneServiceProvider<ICloudSyncConflictResolver>& resolver,
                      const ITimeService& timeService, const IAppBootState& boot, ICloudAnalytics& analytics,
                      const DebugSyncSettings* debug)
        : _sync(sync), _taker(taker), _versionGuard(versionGuard), _player(player), _resolver(resolver),
          _timeService(timeService), _boot(boot), _analytics(analytics), _debug(debug) {}

protected:
    void OnActivate() override;
    void OnDeactivate() override;

private:
    void Present(ICloudSyncConflictResolver& resolver);

    SyncManager& _sync;
    CloudCopyTaker& _taker;
    CloudSaveVersionGuard& _versionGuard;
    const ISceneServiceProvider<PlayerData>& _player;
    const ISceneServiceProvider<ICloudSyncConflictResolver>& _resolver;
    const ITimeService& _timeService;
    const IAppBootState& _boot;
    ICloudAnalytics& _analytics;
    const DebugSyncSettings* _debug;
    CloudCopy _copy;
    ConflictContext _context = ConflictContext::LaunchCheck;
    Kiln::Subscription _farms;
    Kiln::Subscription _answer;
};

} // namespace Quorvel::Tillwick
