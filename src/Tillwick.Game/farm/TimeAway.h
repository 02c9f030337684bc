#pragma once

#include "Tillwick.Game/farm/GameService.h"

#include <cstdint>
#include <optional>

namespace Quorvel::Tillwick {

class PlotFactors;
class Weather;

// Updates the farm after a time in which nobody played: timers run down, plots with a farmer work, and the
// silo fills. Even a year takes no longer than a second.
class TimeAway {
public:
    TimeAway(GameService& game, const Weather& weather, const PlotFactors& factors)
        : _game(game), _weather(weather), _factors(factors) {}

    // Call this when the farm is shown, and when the game returns from the background. The farm is updated in
    // the next frame, when all its parts exist.
    void OnLoad();
    // Updates the farm now if that is still pending. Call this before a save, which sets a new time.
    void CatchUp();
    // Both times are in seconds. The silo uses the time since any farm was last saved.
    void AdvanceGame(float secs, float secsFromAnyFarm);
    float SecondsAwayFromAnyFarm() const { return SecondsSince(LastSavedOfAnyFarm()); }

    // Updates only the plots, for a time that ended this many seconds ago.
    void AdvancePlots(float time, float timeWithRain, float ago = 0);
    void AdvancePlotsFromTimeSkip(float time);

    // Sends the seconds of each time away, after the farm has been updated.
    const Kiln::Subject<float> Counted;
    // The last time away, and how much of it was rainy.
    float lastSecsAwayFromGame = 0;
    float lastSecsAwayWithRain = 0;

    // What the farm would earn in this time away, and how many seconds it would need for an amount, or -1 if
    // it earns nothing.
    BigDouble calculateGoldGainedWhileAway(float timeAway) const;
    std::int64_t CalculateTimeToGenerateRequiredAmount(BigDouble required) const;

private:
    float RainDurationWhileGone(float time) const;
    float RainbowDurationWhileGone(float time) const;
    float SecondsSince(std::int64_t ticks) const;
    std::int64_t LastSavedOfAnyFarm() const;
    void AdvancePlayersTimers(float secs);
    void AdvanceSiloTimer(float secs);

    // When this farm and any farm were saved last, in ticks.
    struct Absence {
        std::int64_t thisFarm;
        std::int64_t anyFarm;
    };

    GameService& _game;
    const Weather& _weather;
    const PlotFactors& _factors;
    std::optional<Absence> _absence; // time away that is still to be counted
};

} // namespace Quorvel::Tillwick
