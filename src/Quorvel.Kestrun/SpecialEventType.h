#pragma once

#include "Kiln/streams/Property.h"

namespace Quorvel::Kestrun {

// What the game may have to react to, whatever it is doing.
enum class SpecialEventType {
    DiskFull, // an id or token could not be written
    SessionExtended,
    SessionExpired,
    SessionGracePeriodOver,
    AccountDeleted,
    SessionExtendFailed
};

// Carries the events from where they happen to the game.
using SpecialEventsBridge = Kiln::Subject<SpecialEventType>;

} // namespace Quorvel::Kestrun
