#pragma once

#include "Quorvel.Kestrun/rest/ApiService.h"

#include <functional>
#include <string>

namespace Quorvel::Kestrun {

class ISessionManager;

// Sends requests in the name of the player who is logged in. Without one every call fails.
class SessionAwareApiService {
public:
    // Makes the request for the player with this private id.
    using RequestFactory = std::function<ApiRequest(const std::string& playerId)>;

    SessionAwareApiService(ApiService& apiService, const ISessionManager& sessionManager)
        : _apiService(apiService), _sessionManager(sessionManager) {}

    // All attempts are made for the session of now, even if it is renewed meanwhile.
    Kiln::Task<APIResponse> ExecuteRequest(RequestFactory requestFactory, ResilienceStrategy strategy);
    Kiln::Task<APIResponse> ExecuteRequest(ApiRequest request, ResilienceStrategy strategy) {
        return ExecuteRequest([request = std::move(request)](const std::string&) { return request; },
                              strategy);
    }

private:
    ApiService& _apiService;
    const ISessionManager& _sessionManager;
};

// A request about the player who is logged in: AboutPlayer<GetApiRequest>("/tournament/info/{0}"). The other
// values of the path follow behind the player's id.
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
