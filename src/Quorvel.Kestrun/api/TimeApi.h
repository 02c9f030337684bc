#pragma once

#include "Kiln/tasks/Task.h"

#include <cstdint>

namespace Quorvel::Kestrun {

class SessionAwareApiService;

struct GetTimeResponse {
    int ResponseStatus = 0;
    std::int64_t Ticks = 0; // UTC, in units of 100 ns since the start of year 1
};

// The backend's clock.
class TimeApi {
public:
    explicit TimeApi(SessionAwareApiService& apiService) : _apiService(apiService) {}

    Kiln::Task<GetTimeResponse> GetTimeNow();

private:
    SessionAwareApiService& _apiService;
};

} // namespace Quorvel::Kestrun
