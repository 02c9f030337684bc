#pragma once

#include "Kiln/objects/SceneObject.h"
#include "Kiln/streams/Stream.h"

#include <string>

namespace Quorvel::Tillwick {

class EventCollectionRunner;
class EventRunner;

// A place on the map where events are held, one after the other.
class LocationSpecificEventContext : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);

    Kiln::Stream<bool> CanPlayEvent() const;
    Kiln::Stream<std::string> TimeLeftInEventText() const;
    void OnChangelocation();

    std::string Location;

private:
    // Returns the event that the player can play here now, or null.
    EventRunner* FindPlayable() const;

    Kiln::Need<const EventCollectionRunner> _events{*this};
};

} // namespace Quorvel::Tillwick
