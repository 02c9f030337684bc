#pragma once

#include "Kiln/streams/Property.h"
#include "Tillwick.Core/numbers/BigDouble.h"

namespace Quorvel::Tillwick {

class PlotManager;

// Plays the harvest of the whole farm. It stands on the scene object "HarvestManager".
class IHarvestManager {
public:
    virtual ~IHarvestManager() = default;

    // While it is true, the plots belong to the harvest: nothing grows and nothing is collected.
    virtual Kiln::ReadOnlyProperty<bool> HarvestEventOnGoing() const = 0;
    virtual void StartHarvestEvent() = 0;
    // Some of the plot's crop flies to the tractor.
    virtual void FlyToTractor(const PlotManager& plot) = 0;

    // Shows what the harvest before this load has brought.
    virtual void ShowHarvestEndEventAfterLoad() = 0;
    virtual Kiln::Stream<bool> HarvestResultsFinished() const = 0;
    // The seeds that are the player's already, but still on their way to the counter.
    virtual Kiln::ReadOnlyProperty<BigDouble> SeedsOnTractor() const = 0;
};

} // namespace Quorvel::Tillwick
