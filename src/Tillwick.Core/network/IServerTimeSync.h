#pragma once

#include "Kiln/streams/Property.h"

namespace Quorvel {

// Whether the clock has been set by the time server since the game was started.
class IServerTimeSync {
public:
    virtual ~IServerTimeSync() = default;
    virtual Kiln::ReadOnlyProperty<bool> IsServerTimeSyncedThisSession() const = 0;
};

} // namespace Quorvel
