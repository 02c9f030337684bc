#pragma once

#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/save/ISaveLoad.h"
#include "Tillwick.Game/save/PlayerData.h"

namespace Quorvel::Tillwick {

// Says when coupons must not change, because the farm is about to be replaced.
class CouponWriteGuard {
public:
    CouponWriteGuard(const GameService& game, const ISaveLoad& saveLoad) : _game(game), _saveLoad(saveLoad) {}

    bool AreWritesBlocked() const {
        return _saveLoad.SuppressPlayerWrites() || _game.ReloadingMain ||
               _game.Player.CloudSyncConflict.Value();
    }

private:
    const GameService& _game;
    const ISaveLoad& _saveLoad;
};

} // namespace Quorvel::Tillwick
