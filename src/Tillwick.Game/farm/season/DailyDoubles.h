#pragma once

#include "Kiln/streams/Property.h"

namespace Kiln {
class ClassInfo;
}

namespace Quorvel::Tillwick {

class EventState;
class GameSettings;

// Limits how often the player can double the coins of their time away. The count restarts with each harvest,
// and once the player has earned more than the doubled coins.
class DailyDoubles {
public:
    static void Describe(Kiln::ClassInfo& info);
    DailyDoubles(EventState& currentLocation, const GameSettings& settings);

    const Kiln::ReadOnlyProperty<bool> CurrentLocationDailyDoubleAbused;
    void ResetDailyDoubleCounters();

private:
    EventState& _location;
};

} // namespace Quorvel::Tillwick
