#pragma once

#include "Kiln/streams/Property.h"
#include "Tillwick.Core/numbers/BigDouble.h"

namespace Kiln {
class ClassInfo;
}

namespace Quorvel::Tillwick {

class EventState;

// What was bought in the shop of the shown event's farm adds up to these. On the main farm nothing was.
class EventMultipliers {
public:
    static void Describe(Kiln::ClassInfo& info);
    explicit EventMultipliers(const EventState& currentLocation);

    const Kiln::ReadOnlyProperty<int> EventAddToSunMultiplier;
    const Kiln::ReadOnlyProperty<int> EventAddToCloudMultiplier;
    const Kiln::ReadOnlyProperty<BigDouble> EventProfitMultiplier;
    // By which the time of a round is multiplied, and how much faster that is.
    const Kiln::ReadOnlyProperty<BigDouble> EventProductionSpeedMultiplier;
    const Kiln::ReadOnlyProperty<BigDouble> EventProductionSpeedMultiplierInverse;
};

} // namespace Quorvel::Tillwick
