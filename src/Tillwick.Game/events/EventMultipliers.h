#pragma once

#include "Kiln/streams/Property.h"
#include "Tillwick.Core/numbers/BigDouble.h"

namespace Kiln {
class ClassInfo;
}

namespace Quorvel::Tillwick {

class EventState;

// The bonuses that were bought in the shop of the shown event's farm. The main farm has none.
class EventMultipliers {
public:
    static void Describe(Kiln::ClassInfo& info);
    explicit EventMultipliers(const EventState& currentLocation);

    const Kiln::ReadOnlyProperty<int> EventAddToSunMultiplier;
    const Kiln::ReadOnlyProperty<int> EventAddToCloudMultiplier;
    const Kiln::ReadOnlyProperty<BigDouble> EventProfitMultiplier;
    // The factor for the duration of a round, and its inverse.
    const Kiln::ReadOnlyProperty<BigDouble> EventProductionSpeedMultiplier;
    const Kiln::ReadOnlyProperty<BigDouble> EventProductionSpeedMultiplierInverse;
};

} // namespace Quorvel::Tillwick
