#pragma once

#include "Tillwick.Game/farm/GameService.h"

namespace Quorvel::Tillwick {

class ILocalizationService;
class TimeAway;

// Lets hours pass at once for the plots of the farm, as some rewards do. Without a farmer they would be
// wasted: they wait for the first one. After a harvest that one earns next to nothing, so they wait ten
// minutes more, in which the farm grows back. The last minute never passes while the player is away: what has
// grown by then opens the beds that earn most.
class TimeSkipService : public Kiln::IInitializable {
public:
    TimeSkipService(GameService& game, TimeAway& timeAway, const ILocalizationService& texts)
        : _game(game), _timeAway(timeAway), _texts(texts) {}
    void Initialize() override;

    // Marks the plots that have something to collect by it, and answers how many they are.
    int Apply(int hours);
    int LastApplyAffectedPlotCount = 0;

private:
    // Lets the hours that wait pass when their time has come.
    void Wait(float seconds);
    // Whether nobody has anything of what still grows: a harvest ends the season, or the player is about to
    // go home from an event that is over. No hours pass then.
    bool IsEnding() const;
    // Those that still wait at an event that is over, where nobody comes back, belong to the main farm.
    void BringHoursHome();
    int Skip(int hours);

    GameService& _game;
    TimeAway& _timeAway;
    const ILocalizationService& _texts;
};

} // namespace Quorvel::Tillwick
