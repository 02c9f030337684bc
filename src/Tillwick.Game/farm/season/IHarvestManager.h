#pragma once

#include "Kiln/objects/Vector.h"
#include "Kiln/streams/Property.h"
#include "Tillwick.Core/numbers/BigDouble.h"

namespace Quorvel::Tillwick {

class PlotManager;

// The steps of a harvest that others on the farm take part in.
enum class PrestigeOrder {
    PrestigeAvail,  // enough beds are open for one
    PrestigeEnd,    // the tractor leaves with the crop
    PrestigePost,   // in the new season the seeds come
    PrestigePostEnd // on the farm of an event: they are all there
};

// Plays the harvest of the whole farm. It stands on the scene object "HarvestManager".
class IHarvestManager {
public:
    virtual ~IHarvestManager() = default;

    // While it is true, the plots belong to the harvest: nothing grows and nothing is collected.
    virtual Kiln::ReadOnlyProperty<bool> HarvestEventOnGoing() const = 0;
    virtual void StartHarvestEvent() = 0;
    // Repairs the tractor for an ad, and starts.
    virtual void ViewToStart() = 0;
    // Has no value before the first step.
    virtual Kiln::ReadOnlyProperty<PrestigeOrder> PrestigeTriggered() const = 0;
    // Some of the plot's crop flies to the tractor.
    virtual void SlerpToTractor(const PlotManager& plot) = 0;

    // Shows what the harvest before this load has brought.
    virtual void ShowHarvestEndEventAfterLoad() = 0;
    virtual Kiln::Stream<bool> HarvestResultsFinished() const = 0;
    // Tells whatever has brought the seeds to let one fly.
    virtual Kiln::Stream<bool> SlerpTrigger() const = 0;
    virtual void SlerpSeed(Kiln::Vector3 from) = 0;
    // The seeds that are the player's already, but still on their way to the counter.
    virtual Kiln::ReadOnlyProperty<BigDouble> SeedsOnTractor() const = 0;
};

} // namespace Quorvel::Tillwick
