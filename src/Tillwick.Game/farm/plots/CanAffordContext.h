#pragma once

#include "Kiln/objects/SceneObject.h"
#include "Kiln/streams/Stream.h"
#include "Tillwick.Core/numbers/BigDouble.h"

namespace Quorvel::Tillwick {

class EventState;
class FarmPlots;

// Whether the coins are enough for the plot of a position, or for the carrots' farmer and some more stacks.
class CanAffordContext : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);

    int PlotNumber = 1;
    Kiln::Stream<bool> CanAffordUnlock() const;
    Kiln::Stream<bool> CanAffordCarrotAutomator() const;

private:
    Kiln::Stream<bool> HasCoins(BigDouble price) const;

    Kiln::Need<const EventState> _location{*this};
    Kiln::Need<const FarmPlots> _plots{*this};
};

} // namespace Quorvel::Tillwick
