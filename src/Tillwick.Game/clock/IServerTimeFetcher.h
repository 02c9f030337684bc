#pragma once

#include "Kiln/streams/Stream.h"
#include "Tillwick.Game/clock/ServerTimeResult.h"

namespace Quorvel::Tillwick {

// Where the time comes from that a player can't change.
class IServerTimeFetcher {
public:
    virtual ~IServerTimeFetcher() = default;
    // Each subscription asks once and gets one result, in a later frame. It never fails.
    virtual Kiln::Stream<ServerTimeResult> Fetch() = 0;
};

} // namespace Quorvel::Tillwick
