/*
 * Sends a request again until an attempt succeeds, fails with an error that isn't worth repeating,
 * or was the last one allowed. Between attempts it waits on the scheduler, longer each time.
 */
#include "Quorvel.Kestrun/rest/ApiService.h"

#include "Kiln/base/Format.h"
#include "Quorvel.Kestrun/core/ISdkScheduler.h"
#include "Quorvel.Kestrun/core/LoggerService.h"
#include "Quorvel.Kestrun/rest/KestrunApiException.h"

#include <cmath>

namespace Quorvel::Kestrun {

// Other server errors, such as 501, aren't repeated.
bool ApiService::IsRetryableServerError(int statusCode) {
    using namespace HttpStatus;
    return statusCode == InternalServerError || statusCode == BadGateway ||
           statusCode == ServiceUnavailable || statusCode == GatewayTimeout;
}

Kiln::Task<APIResponse> ApiService::ExecuteRequest(ApiRequest request, std::string token,
                                                   ResilienceStrategy strategy) {
    for (int attempt = 1; attempt <= strategy.MaxRetries; ++attempt) {
        const bool isLast = attempt == strategy.MaxRetries;
        try {
            // The await must stay inside the try block, or the handlers below would miss the
            // errors of the attempt.
            co_return co_await request.ExecuteTask(_http, _host, token, strategy.Timeout);
        } catch (const Kiln::TimeoutError&) {
            if (isLast)
                throw KestrunApiException(
                    HttpStatus::RequestTimeout,
                    Kiln::Format("Timeout occurred when making request to {0} after {1} "
                                 "attempt(s)",
                                 request.ApiEndpoint(), attempt));
        } catch (const KestrunApiException& error) {
            if (!IsRetryableServerError(error.StatusCode)) {
                LoggerService::Log(Kiln::Format("HTTP error received ({0}): {1}, {2}", request.ApiEndpoint(),
                                                HttpStatus::Name(error.StatusCode), error.what()));
                throw;
            }
            if (isLast) {
                LoggerService::Log("Max retry reached (" + request.ApiEndpoint() + "): " + error.what());
                throw;
            }
            LoggerService::LogError("Request exception " + Kiln::ErrorText(error));
        }
        // With RetryWait 2, this waits 2 seconds after attempt 1 and 4 after attempt 2. The last
        // attempt never gets here, since it returns or throws. The wait stands after the handlers
        // because C++ forbids co_await inside them.
        const auto wait = static_cast<int>(std::pow(strategy.RetryWait, attempt));
        LoggerService::Log(Kiln::Format("Delay by {0}", wait * 1000));
        co_await _scheduler.DelayAsync(Kiln::TimeSpan::FromSeconds(wait));
    }
    // Reached only if MaxRetries is below 1.
    co_return {};
}

} // namespace Quorvel::Kestrun
