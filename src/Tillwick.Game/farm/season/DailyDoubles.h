#pragma once

#include "Kiln/streams/Property.h"

namespace Kiln {
class ClassInfo;
}

namespace Quorvel::Tillwick {

class EventState;
class GameSettings;

// How often the player has doubled the coins of the time away in this season: there is a limit.
class DailyDoubles {
public:
    static void Describe(Kiln::ClassInfo& info);
    DailyDoubles(const EventState& currentLocation, const GameSettings& settings);

    const Kiln::ReadOnlyProperty<bool> CurrentLocationDailyDoubleAbused;
    void ResetDailyDoubleCounters() const;

private:
    const EventState& _location;
};

} // namespace Quorvel::Tillwick
