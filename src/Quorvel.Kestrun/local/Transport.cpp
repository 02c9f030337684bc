/*
 * Sends each request either to the server inside the game or to the real network, behind one
 * interface. Start has the inner server answer at once and queues the response with the time when
 * it is due; other requests go to a network that is created on first use. TakeResults collects
 * what has arrived from both. While IsOff is set, every new request fails with a connection error.
 */
#include "Quorvel.Kestrun/local/Transport.h"

#include "Kiln/http/Url.h"

#include <algorithm>
#include <thread>

namespace Quorvel::Kestrun::Local {

void Transport::Start(int call, Kiln::HttpRequest request) {
    const auto url = Kiln::Url::TryParse(request.url);
    const bool isForServer = url && url->host == Host;
    if (!isForServer && !IsOff) {
        if (!_network) _network.emplace();
        _outsideCalls.insert(call);
        return _network->Start(call, std::move(request));
    }

    const double timeout = std::chrono::duration<double>(request.timeout).count();
    StandIn::Reply reply;
    reply.isCut = IsOff;
    if (!IsOff) reply = Server.Answer(request);
    // With "slow 30" and a timeout of 10 seconds, the error arrives after 10 seconds, as on a real
    // network.
    if (reply.isMissing || reply.afterSeconds > timeout)
        reply = {{.error = Kiln::HttpError::Timeout, .errorText = "The request took too long."}, timeout};
    if (reply.isCut) reply = {{.error = Kiln::HttpError::Connection, .errorText = "The connection ended."}};
    _arrivals.push_back({_seconds() + reply.afterSeconds, {call, std::move(reply.response)}});
}

void Transport::Abort(int call) {
    std::erase_if(_arrivals, [&](const Arrival& arrival) { return arrival.result.call == call; });
    if (_network) _network->Abort(call);
    // Without this, TakeResultsFromOutside could wait forever for the aborted call.
    _outsideCalls.erase(call);
}

std::vector<Kiln::IHttpTransport::Result> Transport::TakeResultsFromOutside() {
    std::vector<Result> results;
    // Start creates the network before it notes a call, so _network is set whenever this set isn't
    // empty.
    while (!_outsideCalls.empty()) {
        for (auto& result : _network->TakeResults()) {
            _outsideCalls.erase(result.call);
            results.push_back(std::move(result));
        }
        if (!WaitsForNetwork) break;
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    return results;
}

std::vector<Kiln::IHttpTransport::Result> Transport::TakeResults() {
    auto results = TakeResultsFromOutside();
    // The partition is stable, so responses that are due together keep the order of their
    // requests.
    const auto late = std::ranges::stable_partition(
        _arrivals, [now = _seconds()](const Arrival& arrival) { return arrival.time <= now; });
    std::ranges::transform(_arrivals.begin(), late.begin(), std::back_inserter(results),
                           [](Arrival& arrival) { return std::move(arrival.result); });
    _arrivals.erase(_arrivals.begin(), late.begin());
    return results;
}

} // namespace Quorvel::Kestrun::Local
