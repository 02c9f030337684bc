/*
 * Hands the client and the configured address to ServerTimeRequest, which makes the stream.
 */
#include "Tillwick.Game/boot/ServerTimeFetcher.h"

#include "Tillwick.Game/boot/ServerTimeRequest.h"

namespace Quorvel::Tillwick {

Kiln::Stream<ServerTimeResult> ServerTimeFetcher::Fetch() {
    return ServerTimeRequest::Fetch(_http, _settings.TimeServiceUrl);
}

} // namespace Quorvel::Tillwick
