#pragma once

#include "Tillwick.Core/player/ICloudAuthService.h"
#include "Tillwick.Core/scene/SceneServiceProvider.h"
#include "Tillwick.Game/cloud/sync/ISyncManager.h"
#include "Tillwick.Game/cloud/sync/KnownCopies.h"
#include "Tillwick.Game/save/ISaveLoad.h"

namespace Quorvel::Tillwick {

class GameService;
struct CloudCopy;

// Replaces the device's farm by the one in the cloud.
class CloudCopyTaker {
public:
    CloudCopyTaker(ISaveLoad& saveLoad, KnownCopies& known, ISyncManager& sync,
                   const ICloudAuthService& account, const ISceneServiceProvider<GameService>& game,
                   const BaseData& atStart)
        : _saveLoad(saveLoad), _known(known), _sync(sync), _account(account), _game(game), _atStart(atStart) {
    }

    // Returns whether the copy was written to the disk. If so, a farm that is shown is reloaded from it; if
    // not, nothing changes. The device keeps its No Ads days, and purchase notes whose payment may still
    // come. The copy must not come from a newer version of the game.
    bool Take(const CloudCopy& copy);

private:
    ISaveLoad& _saveLoad;
    KnownCopies& _known;
    ISyncManager& _sync;
    const ICloudAuthService& _account;
    const ISceneServiceProvider<GameService>& _game;
    const BaseData& _atStart; // the save as read at the start, used until a farm is loaded
};

} // namespace Quorvel::Tillwick
