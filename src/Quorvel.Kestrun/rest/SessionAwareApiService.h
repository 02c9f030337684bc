#pragma once

#include "Quorvel.Kestrun/rest/ApiService.h"

#include <functional>
#include <string>

namespace Quorvel::Kestrun {

class ISessionManager;

// Sends requests for the logged-in player. They fail without a login.
class SessionAwareApiService {
public:
    // Creates the request for the player with this private id.
    using RequestFactory = std::function<ApiRequest(const std::string& playerId)>;

    SessionAwareApiService(ApiService& apiService, const ISessionManager& sessionManager)
        : _apiService(apiService), _sessionManager(sessionManager) {}

    // All attempts use the token that the session has at this call, even if the session is renewed meanwhile.
    Kiln::Task<APIResponse> ExecuteRequest(RequestFactory requestFactory, ResilienceStrategy strategy);
    Kiln::Task<APIResponse> ExecuteRequest(ApiRequest request, ResilienceStrategy strategy) {
        return ExecuteRequest([request = std::move(request)](const std::string&) { return request; },
                              strategy);
    }

private:
    ApiService& _apiService;
    const ISessionManager& _sessionManager;
};

// Makes requests with the logged-in player's id as {0}: AboutPlayer<GetApiRequest>("/tournament/info/{0}").
// The other values begin at {1}.
template <class Request>
SessionAwareApiService::RequestFactory AboutPlayer(std::string_view endpoint,
                                                   const std::vector<PathValue>& others = {}) {
    return [=](const std::string& playerId) {
        std::vector<PathValue> values = {PrivateId(playerId)};
        values.insert(values.end(), others.begin(), others.end());
        return Request(endpoint, values);
    };
}

} // namespace Quorvel::Kestrun
