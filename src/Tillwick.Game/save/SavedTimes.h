#pragma once

#include "Kiln/base/DateTime.h"
#include "Kiln/streams/Property.h"

#include <algorithm>

namespace Quorvel::Tillwick {

class GameSettings;
class PlayerData;

// A phone's clock may be wrong for a while, even by years. What was saved meanwhile must cost the player
// nothing once it is right again. One rule sees to that: what seems to have happened later than now happened
// now, and no wait is longer than it can get.
class SavedTimes {
public:
    explicit SavedTimes(Kiln::DateTime now) : _now(now) {}

    // Holds all times of the record to the rule. To be called whenever the game comes back.
    void Correct(PlayerData& player, const GameSettings& settings) const;

    void Happened(std::int64_t& ticks) const { ticks = std::clamp<std::int64_t>(ticks, 0, _now.Ticks()); }
    void Happened(const Kiln::Property<std::int64_t>& ticks) const { EndsWithin({}, ticks); }
    void Happened(const Kiln::Property<Kiln::DateTime>& time) const {
        if (time.Value() > _now) time.Set(_now);
    }
    void EndsWithin(Kiln::TimeSpan longest, const Kiln::Property<std::int64_t>& ticks) const {
        ticks.Set(std::clamp<std::int64_t>(ticks.Value(), 0, (_now + longest).Ticks()));
    }

private:
    const Kiln::DateTime _now;
};

} // namespace Quorvel::Tillwick
