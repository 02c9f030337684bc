#pragma once

#include "Tillwick.Game/farm/GameService.h"

#include <cstdint>
#include <optional>

namespace Quorvel::Tillwick {

class PlotFactors;
class Weather;

// Moves the farm on by the time in which nobody played: timers run down, plots with a farmer work, and the
// silo fills. A year costs no more than a second.
class TimeAway {
public:
    TimeAway(GameService& game, const Weather& weather, const PlotFactors& factors)
        : _game(game), _weather(weather), _factors(factors) {}

    // To be called when the farm is shown and when the game comes back from the background. The farm moves in
    // the next frame, when everything of it is there.
    void OnLoad();
    // Moves it at once where that is still to come. To be called before a save sets a new time.
    void CatchUp();
    // Both times are in seconds; the silo counts from the last visit to any farm.
    void AdvanceGame(float secs, float secsFromAnyFarm);
    float SecondsAwayFromAnyFarm() const { return SecondsSince(LastSavedOfAnyFarm()); }

    // Moves the plots only, by a time that ended so many seconds ago.
    void AdvancePlots(float time, float timeWithRain, float ago = 0);
    void AdvancePlotsFromTimeSkip(float time);

    // The seconds of a time away, told when everything has moved on by them.
    const Kiln::Subject<float> Counted;
    // The last time away, and how much of it was rainy.
    float lastSecsAwayFromGame = 0;
    float lastSecsAwayWithRain = 0;

    // What the farm would earn in that time, and how many seconds it needs for an amount: -1 if for ever.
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
    std::optional<Absence> _absence; // that is still to be counted
};

} // namespace Quorvel::Tillwick
