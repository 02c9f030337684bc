/*
 * Asks the backend for the current time and accepts the answer's body only if it is a bare JSON
 * integer.
 */
#include "Quorvel.Kestrun/api/TimeApi.h"

#include "Quorvel.Kestrun/rest/ApiOutcome.h"
#include "Quorvel.Kestrun/rest/SessionAwareApiService.h"

namespace Quorvel::Kestrun {

namespace {

GetTimeResponse ReadTime(const APIResponse& answer) {
    const auto json = Kiln::Json::Parse(answer.Response);
    // A body such as 12.5 or a quoted number ends here, before Integer() is called on it.
    if (!json.Is(Kiln::Json::Kind::Integer)) throw Kiln::FormatError("The time isn't a whole number.");
    return {answer.ResponseStatus, json.Integer()};
}

} // namespace

Kiln::Task<GetTimeResponse> TimeApi::GetTimeNow() {
    return ReadOutcome<GetTimeResponse>(
        _apiService.ExecuteRequest(GetApiRequest("/time/now"), {1, 0, std::chrono::seconds(5)}),
        "Exception in GetTimeNow: ", ReadTime);
}

} // namespace Quorvel::Kestrun
