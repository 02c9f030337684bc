#pragma once

#include "Kiln/base/DateTime.h"
#include "Kiln/streams/Property.h"

#include <algorithm>

namespace Quorvel::Tillwick {

class GameSettings;
class PlayerData;

// Corrects saved times after the phone's clock was wrong, perhaps by years, so that this costs the player
// nothing. There is one rule: a past event can't be later than now, and no wait is longer than its maximum.
class SavedTimes {
public:
    explicit SavedTimes(Kiln::DateTime now) : _now(now) {}

    // Applies the rule to the times in the record. To be called whenever the game comes back.
    void Correct(PlayerData& player, const GameSettings& settings) const;

    void LimitToNow(std::int64_t& ticks) const { ticks = std::clamp<std::int64_t>(ticks, 0, _now.Ticks()); }
    void LimitToNow(Kiln::Property<std::int64_t>& ticks) const { LimitWait({}, ticks); }
    void LimitToNow(Kiln::Property<Kiln::DateTime>& time) const {
        if (time.Value() > _now) time.Set(_now);
    }
    void LimitWait(Kiln::TimeSpan longest, Kiln::Property<std::int64_t>& ticks) const {
        ticks.Set(std::clamp<std::int64_t>(ticks.Value(), 0, (_now + longest).Ticks()));
    }
    // Returns the date of a past event, or today's if no part of the world has reached that date. The player
    // may have come from farther east, where it is already tomorrow.
    Kiln::DateTime LimitDay(Kiln::DateTime day) const;

private:
    const Kiln::DateTime _now;
};

} // namespace Quorvel::Tillwick
