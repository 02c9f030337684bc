/*
 * Passes the shared client and the configured address on to ServerTimeRequest, which does the
 * asking.
 */
#include "Tillwick.Game/boot/clock/ServerTimeFetcher.h"

#include "Tillwick.Game/boot/clock/ServerTimeRequest.h"

namespace Quorvel::Tillwick {

Kiln::Stream<ServerTimeResult> ServerTimeFetcher::Fetch() {
    return ServerTimeRequest::Fetch(_http, _settings.TimeServiceUrl);
}

} // namespace Quorvel::Tillwick
