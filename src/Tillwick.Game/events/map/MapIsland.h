#pragma once

#include "Kiln/objects/SceneObject.h"
#include "Kiln/streams/Stream.h"
#include "Tillwick.Game/config/EventConfig.h"

#include <string>

namespace Quorvel {
class ITimeService;
}

namespace Quorvel::Tillwick {

class EventState;
class ILocalizationService;

// An island on the map: whether the player is there, and when it opens next.
class MapIsland : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);

    Kiln::Stream<bool> IsHere() const;
    Kiln::Stream<std::string> OpensIn() const; // empty if the calendar has no later event there

    std::string Location;

private:
    std::string OpensInNow() const;

    Kiln::Need<const EventState> _currentLocation{*this};
    Kiln::Need<const EventConfigs> _calendar{*this};
    Kiln::Need<const ITimeService> _time{*this};
    Kiln::Need<const ILocalizationService> _texts{*this};
};

} // namespace Quorvel::Tillwick
