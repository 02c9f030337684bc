#include "Quorvel.Kestrun/api/ConfigApi.h"

#include "Quorvel.Kestrun/rest/ApiOutcome.h"
#include "Quorvel.Kestrun/rest/SessionAwareApiService.h"

namespace Quorvel::Kestrun {

namespace {

EventsResponse ReadEvents(const APIResponse& answer) {
    if (answer.ResponseStatus != HttpStatus::OK) return StatusOnly<EventsResponse>(answer);
    if (answer.Response.empty()) {
        LoggerService::Log("Failed to deserialize EventsResponse from Kestrun API.");
        return StatusOnly<EventsResponse>(HttpStatus::InternalServerError);
    }
    return ReadBody<EventsResponse>(answer);
}

// The body "null" means that nothing has changed.
EventsResponse ReadCampaigns(const APIResponse& answer) {
    EventsResponse response = ReadEvents(answer);
    response.ContentUnchanged |= answer.Response == "null" && response.ResponseStatus == HttpStatus::OK;
    return response;
}

ConfigurationResponse ReadEnvironments(const APIResponse& answer) {
    return {answer.ResponseStatus,
            Kiln::FromJson<std::vector<std::string>>(Kiln::Json::Parse(answer.Response))};
}

} // namespace

Kiln::Task<EventsResponse> ConfigApi::GetCampaigns(std::string contentSignature) {
    const auto request = [contentSignature](const std::string& playerId) {
        GetApiRequest get("/config/campaign/{0}", {PrivateId(playerId)});
        get.AddHeader("ContentSignature", contentSignature);
        return get;
    };
    return ReadOutcome<EventsResponse>(_apiService.ExecuteRequest(request, ThreeAttempts),
                                       "Exception caught at GetCampaigns: ", ReadCampaigns);
}

Kiln::Task<EventsResponse> ConfigApi::RefreshCampaigns(const PlayerAttributes& properties,
                                                       std::string campaignSelectionSignature) {
    const auto request = [=](const std::string& playerId) {
        PostApiRequest post("/config/refresh/{0}", {PrivateId(playerId)});
        post.SetRequestBody(
            {{"campaignSelectionSignature", campaignSelectionSignature}, {"properties", ToJson(properties)}});
        return post;
    };
    return ReadOutcome<EventsResponse>(_apiService.ExecuteRequest(request, ThreeAttempts),
                                       "Exception caught at RefreshCampaigns: ", ReadEvents);
}

Kiln::Task<ConfigurationResponse> ConfigApi::GetEnvironments() {
    const auto request = AboutPlayer<GetApiRequest>("/config/environments/{0}");
    return ReadOutcome<ConfigurationResponse>(_apiService.ExecuteRequest(request, ThreeAttempts),
                                              "Exception caught at GetEnvironments: ", ReadEnvironments);
}

} // namespace Quorvel::Kestrun
