#pragma once

#include "Kiln/tasks/Task.h"

#include <string>
#include <vector>

namespace Quorvel::Kestrun {

class AnalyticsDiagnostics;
class ConnectivityService;
class KestrunCache;
class WebsocketService;

// Sends stored events over the websocket, one after the other. Drops the events of other players.
class AnalyticsWebsocketProcess {
public:
    // The websocket may be null.
    AnalyticsWebsocketProcess(WebsocketService* websockets, const KestrunCache& cache,
                              AnalyticsDiagnostics& diagnostics, const ConnectivityService& connectivity)
        : _websockets(websockets), _cache(cache), _diagnostics(diagnostics), _connectivity(connectivity) {}

    bool HasOpenConnection() const;
    // Returns how many events can leave the queue, from the front.
    Kiln::Task<int> HandleUpdate(std::vector<std::string> batch);

private:
    Kiln::Task<bool> Send(std::string payload, std::string requestId);

    WebsocketService* _websockets;
    const KestrunCache& _cache;
    AnalyticsDiagnostics& _diagnostics;
    const ConnectivityService& _connectivity;
};

} // namespace Quorvel::Kestrun
