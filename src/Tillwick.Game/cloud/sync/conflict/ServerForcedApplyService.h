#pragma once

#include "Kiln/tasks/Task.h"
#include "Tillwick.Core/player/ICloudAuthService.h"
#include "Tillwick.Core/scene/SceneServiceProvider.h"
#include "Tillwick.Game/cloud/sync/SyncRequest.h"

#include <string>

namespace Quorvel::Tillwick {

class CloudCopyTaker;
class CloudSaveVersionGuard;
class GameService;
class KestrunCloudProgressService;
class KnownCopies;
class UIState;
struct CloudCopy;
struct DebugSyncSettings;

enum class ApplyResult {
    Applied,
    Failed,
    DebugOverride, // a tester wants the player to be asked
    Refused        // a newer version of the game has written the farm
};

// Replaces the device's farm by the one that the server demands. The server must confirm first; otherwise the
// device keeps its farm, and a later sync tries again.
class ServerForcedApplyService {
public:
    ServerForcedApplyService(KestrunCloudProgressService& cloud, KnownCopies& known, CloudCopyTaker& taker,
                             CloudSaveVersionGuard& versionGuard, const ICloudAuthService& account,
                             const ISceneServiceProvider<GameService>& game,
                             const ISceneServiceProvider<UIState>& uiState, const IAppBootState& boot,
                             const DebugSyncSettings* debug)
        : _cloud(cloud), _known(known), _taker(taker), _versionGuard(versionGuard), _account(account),
          _game(game), _uiState(uiState), _boot(boot), _debug(debug) {}

    // The task never fails.
    Kiln::Task<ApplyResult> ApplyAsync(CloudCopy copy, SyncReason reason);

private:
    // Returns what went wrong, or an empty text if the farm was replaced.
    Kiln::Task<std::string> Apply(CloudCopy copy);

    KestrunCloudProgressService& _cloud;
    KnownCopies& _known;
    CloudCopyTaker& _taker;
    CloudSaveVersionGuard& _versionGuard;
    const ICloudAuthService& _account;
    const ISceneServiceProvider<GameService>& _game;
    const ISceneServiceProvider<UIState>& _uiState;
    const IAppBootState& _boot;
    const DebugSyncSettings* _debug;
};

} // namespace Quorvel::Tillwick
