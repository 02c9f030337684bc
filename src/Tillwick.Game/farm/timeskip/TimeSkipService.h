#pragma once

#include "Tillwick.Game/farm/GameService.h"

namespace Quorvel::Tillwick {

class TimeAway;
class TimeSkipReminderPresenter;

// Lets hours pass at once for the plots of the farm, as some rewards do.
class TimeSkipService {
public:
    TimeSkipService(GameService& game, TimeAway& timeAway, const TimeSkipReminderPresenter& reminder)
        : _game(game), _timeAway(timeAway), _reminder(reminder) {}

    // Marks the plots that have something to collect by it, and answers how many they are.
    int Apply(int hours);
    int LastApplyAffectedPlotCount = 0;

private:
    GameService& _game;
    TimeAway& _timeAway;
    const TimeSkipReminderPresenter& _reminder;
};

} // namespace Quorvel::Tillwick
