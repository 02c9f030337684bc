#pragma once

#include "Kiln/streams/Property.h"

namespace Quorvel::Kestrun {

// Events that the game must be ready for at any time.
enum class SpecialEventType {
    DiskFull, // an id or token could not be written
    SessionExtended,
    SessionExpired,
    SessionGracePeriodOver,
    AccountDeleted,
    SessionExtendFailed
};

// Passes these events from the SDK to the game.
using SpecialEventsBridge = Kiln::Subject<SpecialEventType>;

} // namespace Quorvel::Kestrun
