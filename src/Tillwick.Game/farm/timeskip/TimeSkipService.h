#pragma once

#include "Tillwick.Game/farm/GameService.h"

namespace Quorvel::Tillwick {

class ILocalizationService;
class TimeAway;

// Lets hours pass at once for the farm's plots, as some rewards do. Without a farmer the hours would be
// wasted, so they wait for the first one. After a harvest even that farmer earns next to nothing, so the
// hours wait for ten more minutes of play, in which the farm grows back. The next harvest of the main farm
// ends the wait. If it restarted the wait instead, players with short visits would never get their hours.
class TimeSkipService : public Kiln::IInitializable {
public:
    TimeSkipService(GameService& game, TimeAway& timeAway, const ILocalizationService& texts)
        : _game(game), _timeAway(timeAway), _texts(texts) {}
    void Initialize() override;

    // Lets the hours pass. Returns how many plots have grown, after marking them, or 0 if the hours must
    // wait.
    int Apply(int hours);
    int LastApplyAffectedPlotCount = 0;

    // Lets the waiting hours pass, if there is a farmer. A harvest calls this first, and then sells what has
    // grown. At an event, whose last harvest this may be, the hours go on waiting, and come home in the end.
    void EndWait();

private:
    // Counts down a second of the wait, and lets the waiting hours pass when it is over.
    void CountDownWait();
    // Whether crop that grows now would be lost: a harvest is ending the season, or the event is over and the
    // player is about to leave. No hours pass then.
    bool IsEnding() const;
    // Moves hours that still wait at events that are over to the main farm, because nobody returns there.
    void BringHoursHome();
    int Skip(int hours);

    GameService& _game;
    TimeAway& _timeAway;
    const ILocalizationService& _texts;
};

} // namespace Quorvel::Tillwick
