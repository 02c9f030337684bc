#pragma once

#include "Kiln/streams/Property.h"
#include "Quorvel.Kestrun/SpecialEventType.h"

#include <string>

namespace Quorvel::Tillwick {

// Turns the SDK's events about the player's session into streams.
class KestrunSessionEvents {
public:
    // Sends true when the player has to log in again.
    Kiln::Stream<bool> SessionLost() const { return _sessionLost; }
    // Sends the name of each event that changes the session, such as "SessionExtended", except
    // "AccountDeleted".
    Kiln::Stream<std::string> SessionEvents() const { return _sessionEvents; }

    void HandleSpecialEvent(Kestrun::SpecialEventType event) const;

private:
    Kiln::Subject<bool> _sessionLost;
    Kiln::Subject<std::string> _sessionEvents;
};

} // namespace Quorvel::Tillwick
