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

} // namespace Quorvel::Kestrun
