#pragma once

#include "Kiln/streams/Property.h"

#include <cstdint>

namespace Quorvel {

// Whether the clock has been set by the time server since the game was started.
class IServerTimeSync {
public:
    virtual ~IServerTimeSync() = default;
    virtual Kiln::ReadOnlyProperty<bool> IsServerTimeSyncedThisSession() const = 0;
};

enum class MidSessionSyncOutcome { Applied, Deferred, Failed };

// Takes a server time while the game is being played. A large correction waits for the next start.
class IMidSessionTimeSync {
public:
    virtual ~IMidSessionTimeSync() = default;
    virtual MidSessionSyncOutcome TrySyncMidSession(std::int64_t serverTicks) = 0;
};

} // namespace Quorvel
