#pragma once

#include "Kiln/streams/Property.h"

namespace Quorvel {

// Knows whether the time server has set the clock in this run of the game.
class IServerTimeSync {
public:
    virtual ~IServerTimeSync() = default;
    virtual Kiln::ReadOnlyProperty<bool> IsServerTimeSyncedThisSession() const = 0;
};

} // namespace Quorvel
