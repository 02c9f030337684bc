#pragma once

#include "Tillwick.Game/farm/GameService.h"

namespace Quorvel::Tillwick {

// The harvest's effect on the farm: everything is sold, seeds are paid, and the next season starts.
class Prestige {
public:
    Prestige(GameService& game, ISaveLoad& saveLoad) : _game(game), _saveLoad(saveLoad) {}

    // Ends the season behind the clouds.
    void DoPrestige();
    void ResetLocationForPrestige();
    void ResetDailyDoubleCounters();

private:
    GameService& _game;
    ISaveLoad& _saveLoad;
};

} // namespace Quorvel::Tillwick
