#pragma once

#include "Tillwick.Game/farm/GameService.h"

namespace Quorvel::Tillwick {

class TimeAway;

// Lets hours pass at once for the plots of the farm, as some rewards do.
class TimeSkipService {
public:
    TimeSkipService(GameService& game, TimeAway& timeAway) : _game(game), _timeAway(timeAway) {}

    // Marks the plots that have something to collect by it, and answers how many they are.
    int Apply(int hours);
    int LastApplyAffectedPlotCount = 0;

private:
    GameService& _game;
    TimeAway& _timeAway;
};

} // namespace Quorvel::Tillwick
