#pragma once

#include "Kiln/objects/Vector.h"
#include "Kiln/streams/Property.h"
#include "Tillwick.Core/numbers/BigDouble.h"

namespace Quorvel::Tillwick {

class PlotManager;

// The steps of a harvest to which other objects on the farm react.
enum class PrestigeOrder {
    PrestigeAvail,  // harvests and enough beds are unlocked
    PrestigeEnd,    // the tractor leaves with the crop
    PrestigePost,   // in the new season, the seeds arrive
    PrestigePostEnd // on an event's farm, all seeds have arrived
};

// Runs the harvest of the whole farm. It is a component of the scene object "HarvestManager".
class IHarvestManager {
public:
    virtual ~IHarvestManager() = default;

    // While it is true, touching a plot harvests it instead of collecting its crop, and rounds that end
    // during play bring no crop.
    virtual Kiln::ReadOnlyProperty<bool> HarvestEventOnGoing() const = 0;
    virtual void StartHarvestEvent() = 0;
    // Shows an ad that repairs the tractor, and then starts the harvest.
    virtual void ViewToStart() = 0;
    // Has no value before the first step.
    virtual Kiln::ReadOnlyProperty<PrestigeOrder> PrestigeTriggered() const = 0;
    // Lets some of the plot's crop fly to the tractor.
    virtual void SlerpToTractor(const PlotManager& plot) = 0;

    // Shows the seeds of the harvest that caused this load of the farm.
    virtual void ShowHarvestEndEventAfterLoad() = 0;
    virtual Kiln::Stream<bool> HarvestResultsFinished() const = 0;
    // Sends whenever each visible sack should let a seed fly.
    virtual Kiln::Stream<bool> SlerpTrigger() const = 0;
    virtual void SlerpSeed(Kiln::Vector3 from) = 0;
    // Seeds that the player already owns, but the counter doesn't show yet.
    virtual Kiln::ReadOnlyProperty<BigDouble> SeedsOnTractor() const = 0;
};

} // namespace Quorvel::Tillwick
