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

// Sends stored events, all in one request. Those of other players are dropped.
class AnalyticsHttpProcess {
public:
    AnalyticsHttpProcess(AnalyticsApi& analyticsApi, const KestrunCache& cache,
                         AnalyticsDiagnostics& diagnostics)
        : _analyticsApi(analyticsApi), _cache(cache), _diagnostics(diagnostics) {}

    // Answers how many of them are done with: all or none.
    Kiln::Task<int> HandleUpdate(std::vector<std::string> batch);

private:
    Kiln::Task<int> Send(std::vector<std::string> batch, std::string requestId);
    // Leaves only the events of this player in the batch.
    std::vector<KestrunAnalyticsEvent> TakeOwn(std::vector<std::string>& batch,
                                               DiagnosticsDetails details) const;

    AnalyticsApi& _analyticsApi;
    const KestrunCache& _cache;
    AnalyticsDiagnostics& _diagnostics;
};

} // namespace Quorvel::Kestrun
