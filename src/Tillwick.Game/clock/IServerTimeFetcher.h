#pragma once

#include "Kiln/streams/Stream.h"
#include "Tillwick.Game/clock/ServerTimeResult.h"

namespace Quorvel::Tillwick {

// The source of a time that players can't change.
class IServerTimeFetcher {
public:
    virtual ~IServerTimeFetcher() = default;
    // Each subscription sends a request and gets one result in a later frame, even if the request fails.
    virtual Kiln::Stream<ServerTimeResult> Fetch() = 0;
};

} // namespace Quorvel::Tillwick
