/*
 * Derives the bird's countdown, and whether it can be collected, from the arrival time and level
 * in the player's data. BirdAdFinished changes only those two values, and the properties follow
 * through their streams. BirdCollectable is built from BirdSecondsLeft, which therefore has to
 * stay declared before it in the class.
 */
#include "Tillwick.Game/farm/Bird.h"

#include "Kiln/base/TimeSpan.h"
#include "Kiln/objects/Class.h"
#include "Kiln/streams/CombineLatest.h"
#include "Tillwick.Game/config/GameSettings.h"
#include "Tillwick.Game/farm/upgrades/TechTreeMultipliers.h"
#include "Tillwick.Game/save/PlayerData.h"

#include <algorithm>

namespace Quorvel::Tillwick {

static const Kiln::Listed<Bird> listed;

// Compares the arrival with the clock at each tick of the interval and when the arrival changes;
// StartWith(0) gives a first value without waiting for a tick. The property keeps a reference to
// the time service, which must outlive it.
static Kiln::ReadOnlyProperty<float> SecondsUntil(const Kiln::Property<std::int64_t>& arrival,
                                                  const ITimeService& time) {
    return Kiln::CombineLatest(Kiln::Interval(0.5).StartWith(0), arrival,
                               [&time](std::int64_t, std::int64_t ticks) {
                                   const std::int64_t now = time.NowTicks();
                                   // A past arrival counts as now, so the result is exactly 0 and
                                   // not negative; BirdCollectable's comparison with 0 relies on
                                   // this.
                                   const Kiln::TimeSpan left(std::max(ticks, now) - now);
                                   return static_cast<float>(left.TotalSeconds());
                               })
        .ToProperty();
}

void Bird::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<Bird>(info)
        .Member("BirdSecondsLeft", &Bird::BirdSecondsLeft)
        .Member("BirdCollectable", &Bird::BirdCollectable)
        .Member("BirdSelection", &Bird::BirdSelection)
        .Member("CurrentPuzzlePieceSelectionAmount", &Bird::CurrentPuzzlePieceSelectionAmount)
        .Member("OnBirdRewardsCollected", &Bird::OnBirdRewardsCollected);
}

Bird::Bird(PlayerData& player, const GameSettings& settings, const ITimeService& timeService,
           const TechTreeMultipliers& research)
    : BirdSecondsLeft(SecondsUntil(player.BirdTimestamp, timeService)),
      BirdCollectable(Kiln::CombineLatest(player.BirdLevel, BirdSecondsLeft,
                                          [](int level, float seconds) { return level > 0 && seconds == 0; })
                          .ToProperty()),
      CurrentPuzzlePieceSelectionAmount(
          player.DurableAddToGachaSelection
              .Map([amount = settings.SelectionGachaboxAmount](int more) { return amount + more; })
              .ToProperty()),
      _player(player), _settings(settings), _timeService(timeService), _research(research) {}

void Bird::BirdAdFinished() {
    if (_player.BirdLevel.Value() >= _settings.MaxBirdLevel) return;
    // If the bird has come back during the ad, it stays.
    if (!BirdCollectable.Value()) {
        const float seconds = _settings.BirdDuration * _research.ChikadeeDurationMultiplier.Value().ToFloat();
        // A running delay is extended and a past arrival restarts from now: with a duration of 60
        // seconds, 100 seconds left become 160, and an arrival 100 seconds ago becomes 60 seconds
        // left.
        const auto arrival = std::max(_player.BirdTimestamp.Value(), _timeService.NowTicks());
        _player.BirdTimestamp.Set(arrival + Kiln::TimeSpan::FromSeconds(seconds).Ticks());
    }
    // Raised after the arrival is set: at level 0 with a past arrival, the other order could make
    // the bird collectable for a moment.
    _player.BirdLevel.Set(_player.BirdLevel.Value() + 1);
}

} // namespace Quorvel::Tillwick
