#include "Quorvel.Kestrun/api/AnalyticsApi.h"

#include "Quorvel.Kestrun/rest/ApiOutcome.h"
#include "Quorvel.Kestrun/rest/SessionAwareApiService.h"

namespace Quorvel::Kestrun {

using Kiln::Json;

namespace {

constexpr ResilienceStrategy strategy{1, 10, std::chrono::seconds(20)};

AnalyticsResponse ReadError(const KestrunApiException& error) { return {error.StatusCode, error.what()}; }

} // namespace

const Kiln::JsonTable<AnalyticsResponse>& AnalyticsResponse::JsonFields() {
    static const auto table =
        Kiln::JsonTable<AnalyticsResponse>().Field("Response", &AnalyticsResponse::Response);
    return table;
}

// This request spells the ids differently from a batch of events: playerId, not playerID.
Kiln::Task<AnalyticsResponse>
AnalyticsApi::SendAnalyticsRequest(std::string eventName, bool isTestUser,
                                   const KestrunAnalyticsEvent& eventData,
                                   const std::optional<PlayerAttributes>& metadata) {
    const auto headers =
        Json::Object({{"playerTier", "regular"}, {"isTestUser", isTestUser ? "True" : "False"}});
    PostApiRequest request("/analytics/events/");
    request.SetRequestBody({{"type", eventName},
                            {"playerId", eventData.PlayerId},
                            {"sessionId", eventData.SessionId},
                            {"deviceId", eventData.DeviceId},
                            {"platform", eventData.Platform},
                            {"environment", eventData.Environment},
                            {"eventName", eventName},
                            {"message", eventData.Message},
                            {"metadata", metadata ? ToJson(*metadata) : Json()},
                            {"headers", headers}});
    return ReadOutcome<AnalyticsResponse>(_apiService.ExecuteRequest(request, strategy),
                                          "Exception on Analytics send request: ", ReadBody, ReadError);
}

Kiln::Task<AnalyticsResponse>
AnalyticsApi::SendAnalyticsBatchRequest(const std::vector<KestrunAnalyticsEvent>& events) {
    PostApiRequest request("/analytics/events/batch/");
    request.SetRequestBody({{"events", Kiln::ToJson(events)}});
    return ReadOutcome<AnalyticsResponse>(_apiService.ExecuteRequest(request, strategy),
                                          "Exception on Analytics batch send request: ", ReadBody, ReadError);
}

} // namespace Quorvel::Kestrun
