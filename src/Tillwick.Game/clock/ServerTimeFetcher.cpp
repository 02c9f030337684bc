/*
 * Passes the HTTP client and the configured address to ServerTimeRequest, which does the work.
 */
#include "Tillwick.Game/clock/ServerTimeFetcher.h"

#include "Tillwick.Game/clock/ServerTimeRequest.h"

namespace Quorvel::Tillwick {

Kiln::Stream<ServerTimeResult> ServerTimeFetcher::Fetch() {
    return ServerTimeRequest::Fetch(_http, _settings.TimeServiceUrl);
}

} // namespace Quorvel::Tillwick
