#pragma once

#include "Kiln/tasks/Task.h"

#include <string>
#include <vector>

namespace Quorvel::Kestrun {

class AnalyticsApi;
class AnalyticsDiagnostics;
class KestrunCache;
struct DiagnosticsDetails;
struct KestrunAnalyticsEvent;

// Sends stored events, all in one request. Drops the events of other players.
class AnalyticsHttpProcess {
public:
    AnalyticsHttpProcess(AnalyticsApi& analyticsApi, const KestrunCache& cache,
                         AnalyticsDiagnostics& diagnostics)
        : _analyticsApi(analyticsApi), _cache(cache), _diagnostics(diagnostics) {}

    // Returns how many events can leave the queue: all or none.
    Kiln::Task<int> HandleUpdate(std::vector<std::string> batch);

private:
    Kiln::Task<int> Send(std::vector<std::string> batch, std::string requestId);
    // Leaves only this player's events in the batch, and returns them parsed.
    std::vector<KestrunAnalyticsEvent> KeepPlayersEvents(std::vector<std::string>& batch,
                                                         DiagnosticsDetails details) const;

    AnalyticsApi& _analyticsApi;
    const KestrunCache& _cache;
    AnalyticsDiagnostics& _diagnostics;
};

} // namespace Quorvel::Kestrun
