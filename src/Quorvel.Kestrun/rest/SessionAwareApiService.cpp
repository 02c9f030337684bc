/*
 * Ties a request to the current session: the factory gets the player's id, and ApiService gets the
 * token.
 */
#include "Quorvel.Kestrun/rest/SessionAwareApiService.h"

#include "Kiln/base/Error.h"
#include "Quorvel.Kestrun/core/ISessionManager.h"
#include "Quorvel.Kestrun/core/LoggerService.h"

namespace Quorvel::Kestrun {

Kiln::Task<APIResponse> SessionAwareApiService::ExecuteRequest(RequestFactory requestFactory,
                                                               ResilienceStrategy strategy) {
    // This check comes first, so the factory never runs without a login. The error reaches the
    // caller through the task.
    if (!_sessionManager.IsLoggedIn()) {
        LoggerService::LogError("Tried to make a request without valid session");
        throw Kiln::Error("Can't make request without valid session");
    }
    co_return co_await _apiService.ExecuteRequest(requestFactory(_sessionManager.PlayerId()),
                                                  _sessionManager.Token(), strategy);
}

} // namespace Quorvel::Kestrun
