#pragma once

#include "Quorvel.Kestrun/rest/ApiRequest.h"

#include <chrono>
#include <string>

namespace Quorvel::Kestrun {

class ISdkScheduler;

// How often a request is sent, and how long each attempt may take.
struct ResilienceStrategy {
    int MaxRetries;                    // number of attempts, including the first
    int RetryWait;                     // waits RetryWait^n seconds after attempt n
    std::chrono::milliseconds Timeout; // for each attempt
};
inline constexpr ResilienceStrategy ThreeAttempts{3, 2, std::chrono::seconds(5)};
inline constexpr ResilienceStrategy OneAttempt{1, 0, std::chrono::seconds(5)};

// Sends requests to the backend. Repeats them after errors that may be temporary.
class ApiService {
public:
    ApiService(Kiln::HttpClient& http, std::string host, ISdkScheduler& scheduler)
        : _http(http), _host(std::move(host)), _scheduler(scheduler) {}

    // Fails with the last attempt's error; a timeout becomes a KestrunApiException with the status 408. With
    // zero attempts, the response is empty.
    Kiln::Task<APIResponse> ExecuteRequest(ApiRequest request, std::string token,
                                           ResilienceStrategy strategy);

    static bool IsRetryableServerError(int statusCode);

private:
    Kiln::HttpClient& _http;
    std::string _host;
    ISdkScheduler& _scheduler;
};

} // namespace Quorvel::Kestrun
