#pragma once

#include "Tillwick.Game/farm/GameService.h"

namespace Quorvel::Tillwick {

class ILocalizationService;
class TimeAway;

// Lets hours pass at once for the farm's plots, as some rewards do. Without a farmer the hours would be
// wasted, so they wait for the first one. After a harvest even that farmer earns next to nothing, so the
// hours wait ten more minutes, in which the farm grows back. The last of these minutes passes only during
// play, so that returning players can first open the beds that earn most.
class TimeSkipService : public Kiln::IInitializable {
public:
    TimeSkipService(GameService& game, TimeAway& timeAway, const ILocalizationService& texts)
        : _game(game), _timeAway(timeAway), _texts(texts) {}
    void Initialize() override;

    // Lets the hours pass. Returns how many plots have grown, after marking them, or 0 if the hours must
    // wait.
    int Apply(int hours);
    int LastApplyAffectedPlotCount = 0;

private:
    // Counts down the wait, and lets the waiting hours pass when it is over.
    void CountDownWait(float seconds);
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
