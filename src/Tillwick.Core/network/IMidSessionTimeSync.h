#pragma once

#include <cstdint>

namespace Quorvel {

enum class MidSessionSyncOutcome { Applied, Deferred, Failed };

// Applies a server time during play. A large correction waits for the next start.
class IMidSessionTimeSync {
public:
    virtual ~IMidSessionTimeSync() = default;
    virtual MidSessionSyncOutcome TrySyncMidSession(std::int64_t serverTicks) = 0;
};

} // namespace Quorvel
