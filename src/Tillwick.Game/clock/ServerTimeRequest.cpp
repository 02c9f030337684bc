/*
 * Sends one HTTP request per subscription and reports failures as ServerTimeResult values, not as
 * stream errors. ToResult judges a response in steps: first the transport error, then the status,
 * and last the body, which must hold a plausible number.
 */
#include "Tillwick.Game/clock/ServerTimeRequest.h"

#include "Kiln/base/NumberText.h"
#include "Tillwick.Core/log/Debug.h"

namespace Quorvel::Tillwick {

namespace {

ServerTimeResult ToResult(const Kiln::HttpResponse& response) {
    using Kiln::HttpError;
    switch (response.error) {
    case HttpError::None:
        break;
    case HttpError::Connection:
    case HttpError::Timeout:
    case HttpError::Tls:
        return {ServerTimeResultKind::ConnectionError};
    case HttpError::InvalidRequest:
        Debug::LogWarning("[Time] Server time request failed: " + response.errorText);
        return {ServerTimeResultKind::Failure};
    case HttpError::Data:
        return {ServerTimeResultKind::Failure};
    }
    // Reached only without a transport error. A 404, for example, ends here and its body isn't
    // parsed.
    if (response.status < 200 || response.status > 299) return {ServerTimeResultKind::Failure};
    if (const auto ticks = ServerTimeRequest::TryParseServerTicks(response.body))
        return {ServerTimeResultKind::Success, *ticks};
    Debug::LogWarning("[Time] Server time response is not plausible UTC ticks");
    return {ServerTimeResultKind::InvalidResponse};
}

} // namespace

Kiln::Stream<ServerTimeResult> ServerTimeRequest::Fetch(Kiln::HttpClient& http, const std::string& url) {
    // Nothing is sent without an address, but the result still comes in a later frame, as
    // subscribers expect.
    if (url.empty())
        return Kiln::NextFrame().Map(
            [](std::int64_t) { return ServerTimeResult{ServerTimeResultKind::ConnectionError}; });
    // The address is copied because the request starts only on subscription, when the caller's
    // string may be gone. The client is referenced and must live longer.
    return Kiln::Stream<ServerTimeResult>::Create([&http, url](const Kiln::Observer<ServerTimeResult>& out) {
        const int call = http.Send({.url = url,
                                    .headers = {{"Cache-Control", "no-cache"}},
                                    .timeout = std::chrono::seconds(TimeoutSeconds)},
                                   [out](const Kiln::HttpResponse& response) {
                                       out.Next(ToResult(response));
                                       out.Complete();
                                   });
        // Ending the subscription cancels a call that is still running.
        return Kiln::Subscription([&http, call] { http.Cancel(call); });
    });
}

std::optional<std::int64_t> ServerTimeRequest::TryParseServerTicks(std::string_view text) {
    const auto ticks = Kiln::TryParse<std::int64_t>(text);
    // The minimum is included, the maximum isn't. A time in seconds such as 1700000000 is far
    // below the minimum and gives nothing.
    const bool isPlausible = ticks && *ticks >= MinPlausibleServerTicks && *ticks < MaxPlausibleServerTicks;
    return isPlausible ? ticks : std::nullopt;
}

} // namespace Quorvel::Tillwick
