/*
 * Gets the reply from the StandIn within Start, but holds it back until the given clock reaches
 * its arrival time, when TakeResults hands it over unless Abort has dropped it.
 */
#include "Transport.h"

#include <algorithm>

namespace Backend {

void Transport::Start(int call, Kiln::HttpRequest request) {
    const double patience = std::chrono::duration<double>(request.timeout).count();
    StandIn::Reply reply = _standIn.Answer(request);
    // With a timeout of 10 seconds and a reply after 30, the error arrives at 10.
    if (reply.isMissing || reply.afterSeconds > patience)
        reply = {{.error = Kiln::HttpError::Timeout, .errorText = "The request took too long."}, patience};
    if (reply.isCut) reply = {{.error = Kiln::HttpError::Connection, .errorText = "The connection ended."}};
    _arrivals.push_back({_seconds() + reply.afterSeconds, {call, std::move(reply.response)}});
}

void Transport::Abort(int call) {
    std::erase_if(_arrivals, [&](const Arrival& arrival) { return arrival.result.call == call; });
}

std::vector<Kiln::IHttpTransport::Result> Transport::TakeResults() {
    // Stable, so results due together come out in the order of their Start calls.
    const auto late = std::ranges::stable_partition(
        _arrivals, [now = _seconds()](const Arrival& arrival) { return arrival.time <= now; });
    std::vector<Result> results;
    std::ranges::transform(_arrivals.begin(), late.begin(), std::back_inserter(results),
                           [](Arrival& arrival) { return std::move(arrival.result); });
    _arrivals.erase(_arrivals.begin(), late.begin());
    return results;
}

} // namespace Backend
