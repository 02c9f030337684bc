#pragma once

#include "Kiln/objects/SceneObject.h"

#include <string>

namespace Quorvel {
class ITimeService;
}

namespace Quorvel::Tillwick {

class PlayerData;

// The figures of the player's life on the farm that are worked out first. The others are shown as they stand
// in the player's data.
class UIPlayerStats : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);

    Kiln::Stream<std::string> LifeTimeEarnings3Digits() const;
    Kiln::Stream<std::string> LifetimeSeeds() const;
    Kiln::Stream<int> HoursPlayed() const; // whole ones, this session included

private:
    Kiln::Need<const PlayerData> _player{*this};
    Kiln::Need<const ITimeService> _timeService{*this};
};

} // namespace Quorvel::Tillwick
