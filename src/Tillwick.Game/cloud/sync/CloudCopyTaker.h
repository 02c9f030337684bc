#pragma once

#include "Tillwick.Core/player/ICloudAuthService.h"
#include "Tillwick.Core/scene/SceneServiceProvider.h"
#include "Tillwick.Game/cloud/sync/ISyncManager.h"
#include "Tillwick.Game/cloud/sync/KnownCopies.h"
#include "Tillwick.Game/save/ISaveLoad.h"

namespace Quorvel::Tillwick {

class GameService;
struct CloudCopy;

// Puts the farm in the cloud in the place of the device's.
class CloudCopyTaker {
public:
    CloudCopyTaker(ISaveLoad& saveLoad, KnownCopies& known, ISyncManager& sync,
                   const ICloudAuthService& account, const ISceneServiceProvider<GameService>& game,
                   const BaseData& atStart)
        : _saveLoad(saveLoad), _known(known), _sync(sync), _account(account), _game(game), _atStart(atStart) {
    }

    // Answers whether the copy stands on the disk. Then a farm that is shown is loaded anew from it.
    // Otherwise all stays as it is. Days without ads, and the notes of sales that aren't settled, stay with
    // the device. The copy must not be that of a newer version.
    bool Take(const CloudCopy& copy);

private:
    ISaveLoad& _saveLoad;
    KnownCopies& _known;
    ISyncManager& _sync;
    const ICloudAuthService& _account;
    const ISceneServiceProvider<GameService>& _game;
    const BaseData& _atStart; // of the farm, before there is one
};

} // namespace Quorvel::Tillwick
