/*
 * Works out how long the farm was left alone and applies that time in one go. OnLoad notes the
 * save times, and CatchUp uses the note once to call AdvanceGame. This splits the time into a part
 * with a rainbow and a part without, advances the plots for each, runs the timers down and finally
 * publishes the seconds. The two estimates at the end use the same weather but change nothing.
 */
#include "Tillwick.Game/farm/TimeAway.h"

#include "Kiln/base/TimeSpan.h"
#include "Tillwick.Core/log/Debuggable.h"
#include "Tillwick.Game/config/GameSettings.h"
#include "Tillwick.Game/farm/Countdown.h"
#include "Tillwick.Game/farm/EventState.h"
#include "Tillwick.Game/farm/plots/FarmPlots.h"
#include "Tillwick.Game/farm/plots/PlotFactors.h"
#include "Tillwick.Game/farm/plots/PlotManager.h"
#include "Tillwick.Game/farm/weather/Weather.h"
#include "Tillwick.Game/progression/goals/PlayerGoalState.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/save/SavedTimes.h"

#include <algorithm>
#include <utility>

namespace Quorvel::Tillwick {

void TimeAway::OnLoad() {
    // Corrects the saved times before any of them is read below.
    SavedTimes(_game.timeService.NowUTC()).Correct(_game.Player, _game.settings);
    const auto& location = _game.CurrentLocation;
    if (location.FarmState.Size() == 0) return;
    if (_game.settings.DebugBuild) Debuggable::debug(*this, "Farm state setup based on save.");
    if (location.LastSaved.Value() <= 0) return;

    // Keeps the times as they are now, because a save before the next frame would replace them.
    _absence = {location.LastSaved.Value(), LastSavedOfAnyFarm()};
    _game.Farm->Add(Kiln::NextFrame().Subscribe([this](auto) { CatchUp(); }));
}

void TimeAway::CatchUp() {
    // Empties the note while reading it. If a save has already caught up, the call planned for the
    // next frame finds nothing and the time isn't counted twice.
    if (const auto absence = std::exchange(_absence, std::nullopt))
        AdvanceGame(SecondsSince(absence->thisFarm), SecondsSince(absence->anyFarm));
}

// Returns 0 if the clock was set back. Uses NowUTC, because right after a pause NowTicks is still that of the
// last frame.
float TimeAway::SecondsSince(std::int64_t ticks) const {
    const auto seconds = Kiln::TimeSpan(_game.timeService.NowUTC().Ticks() - ticks).TotalSeconds();
    return static_cast<float>(std::max(seconds, 0.0));
}

// The latest save of all farms, so that time spent on another farm doesn't count as time away for
// the silo.
std::int64_t TimeAway::LastSavedOfAnyFarm() const {
    std::int64_t lastSaved = 0;
    for (const auto& [id, location] : _game.Player.EventStates)
        lastSaved = std::max(lastSaved, location->LastSaved.Value());
    return lastSaved;
}

void TimeAway::AdvanceGame(float secs, float secsFromAnyFarm) {
    lastSecsAwayFromGame = secs;
    lastSecsAwayWithRain = RainDurationWhileGone(secs);
    // Rounds are shorter until the rainbow ends.
    const float rainbow = RainbowDurationWhileGone(secs);
    // Rain and rainbow both run from the start of the absence, so they overlap for the shorter of
    // the two. With 100 seconds away, 30 of rainbow and 50 of rain, the plots first get 30
    // seconds, all rainy, that ended 70 seconds ago, and then 70 seconds with 20 of rain.
    const float rainInRainbow = std::min(lastSecsAwayWithRain, rainbow);
    if (rainbow > 0) AdvancePlots(rainbow, rainInRainbow, secs - rainbow);
    // Stands between the two plot updates, so that the first still finds the rainbow's timer as it
    // was and the second finds it run down.
    if (_game.IsMainLocation()) AdvancePlayersTimers(secs);
    AdvancePlots(secs - rainbow, lastSecsAwayWithRain - rainInRainbow);
    // Must follow the calculation of the rain's duration, which reads this timer.
    Countdown::Advance(_game.CurrentLocation.RainTimer, secs);
    Countdown::Advance(_game.CurrentLocation.FixHarvestTimer, secs);
    AdvanceSiloTimer(secsFromAnyFarm);
    _game.Player.SunTimer.Set(0); // the sun ends with any time away
    Counted.Publish(secs);
}

void TimeAway::AdvancePlayersTimers(float secs) {
    auto& player = _game.Player;
    for (auto* timer : {&player.RainbowTimer, &player.OfferTimer, &player.PayDayTimer, &player.RudolfTimer})
        Countdown::Advance(*timer, secs);
    for (const auto& [slot, goal] : player.PlayerGoalStates)
        Countdown::Advance(goal->CooldownTimer, secs);
}

void TimeAway::AdvanceSiloTimer(float secs) {
    auto& player = _game.Player;
    // The minimum is a threshold, not a deduction: if it were 60, then 60 seconds would add
    // nothing and 61 would add 61.
    if (secs > _game.settings.SiloTimeAwayMin && player.PurchasedSiloLevel.Value() > 0)
        player.AccumulatedTimeInSilo.Set(player.AccumulatedTimeInSilo.Value() + secs);
}

void TimeAway::AdvancePlots(float time, float timeWithRain, float ago) {
    for (const auto& plot : _game.Plots)
        if (plot) plot->AdvanceFarmingRounds(time, timeWithRain, ago);
}

void TimeAway::AdvancePlotsFromTimeSkip(float time) {
    for (const auto& plot : _game.Plots)
        if (plot) plot->TimeSkip(time);
}

float TimeAway::RainDurationWhileGone(float time) const {
    // The time must not be negative, since clamp needs an upper bound that isn't below the lower
    // one.
    return std::clamp(_game.CurrentLocation.RainTimer.Value(), 0.0F, time);
}

float TimeAway::RainbowDurationWhileGone(float time) const {
    return _weather.RainbowOn.Value() ? std::min(_game.Player.RainbowTimer.Value(), time) : 0;
}

// Plots divide the time by the present length of a round. Rounds take longer after a rainbow, so the time
// after it counts as less.
BigDouble TimeAway::calculateGoldGainedWhileAway(float timeAway) const {
    const auto inRoundsOfNow = [this](float time) {
        const float rainbow = RainbowDurationWhileGone(time);
        // With a multiplier of 0.5, 100 seconds of which 40 have a rainbow become 40 + 60 * 0.5 =
        // 70.
        return rainbow + (time - rainbow) * _weather.RainbowCutTimeMultiplier.Value();
    };
    const float time = inRoundsOfNow(timeAway);
    const float timeWithRain = inRoundsOfNow(RainDurationWhileGone(timeAway));
    BigDouble sum;
    for (const auto& plot : _game.Plots)
        if (plot) sum += plot->profit(plot->CalculateProductionRounds(time, timeWithRain));
    return sum * _factors.CurrentOfflineCoinMultiplier.Value();
}

std::int64_t TimeAway::CalculateTimeToGenerateRequiredAmount(BigDouble required) const {
    constexpr std::int64_t longest = 922337203685; // the most seconds in a TimeSpan
    const BigDouble earnings = _game.Plots.TotalEarningsPerSecond.Value();
    if (earnings <= 0) return -1;
    // Takes the present rainbow and rain out of the rate, then adds the offline bonus. For 1000 at
    // 10 per second, with a rainbow multiplier of 0.5, rain 2 and offline 1, that is 100 / 0.5 * 2
    // = 400 seconds.
    const BigDouble seconds = required / earnings / _weather.RainbowCutTimeMultiplier.Value() *
                              _weather.CurrentRainCropMultiplier.Value() /
                              _factors.CurrentOfflineCoinMultiplier.Value();
    return std::min(seconds.ToLong(), longest);
}

} // namespace Quorvel::Tillwick
