#pragma once

#include "Kiln/objects/SceneObject.h"
#include "Kiln/streams/Stream.h"

namespace Quorvel::Tillwick {

class EventState;
class FarmPlots;

// Whether the coins are enough for the plot of a position.
class CanAffordContext : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);

    int PlotNumber = 1;
    Kiln::Stream<bool> CanAffordUnlock() const;

private:
    Kiln::Need<const EventState> _location{*this};
    Kiln::Need<const FarmPlots> _plots{*this};
};

} // namespace Quorvel::Tillwick
