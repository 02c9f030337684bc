#pragma once

#include "Kiln/tasks/Task.h"
#include "Quorvel.Kestrun/PlayerAttribute.h"
#include "Quorvel.Kestrun/api/KestrunAnalyticsEvent.h"

#include <optional>
#include <string>
#include <vector>

namespace Quorvel::Kestrun {

class SessionAwareApiService;

struct AnalyticsResponse {
    int ResponseStatus = 0;
    std::string Response; // for an error, its text

    static const Kiln::JsonTable<AnalyticsResponse>& JsonFields();
};

// Sends events to the backend's statistics.
class AnalyticsApi {
public:
    explicit AnalyticsApi(SessionAwareApiService& apiService) : _apiService(apiService) {}

    // Sends this name and this test flag instead of those in the event.
    Kiln::Task<AnalyticsResponse> SendAnalyticsRequest(std::string eventName, bool isTestUser,
                                                       const KestrunAnalyticsEvent& eventData,
                                                       const std::optional<PlayerAttributes>& metadata);
    Kiln::Task<AnalyticsResponse> SendAnalyticsBatchRequest(const std::vector<KestrunAnalyticsEvent>& events);

private:
    SessionAwareApiService& _apiService;
};

} // namespace Quorvel::Kestrun
