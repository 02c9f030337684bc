/*
 * Sends a batch of stored events over HTTP and tells the caller how many may leave its queue.
 * HandleUpdate wraps Send to record a failure. Send first drops events that don't belong to the
 * current player, then makes one request and turns the status into a count. The diagnostics get a
 * line for each sent event before the request and another after the answer, tied together by the
 * request id.
 */
#include "Quorvel.Kestrun/analytics/AnalyticsHttpProcess.h"

#include "Kiln/base/Format.h"
#include "Quorvel.Kestrun/analytics/AnalyticsDiagnostics.h"
#include "Quorvel.Kestrun/analytics/KestrunAnalyticsEventConverter.h"
#include "Quorvel.Kestrun/api/AnalyticsApi.h"
#include "Quorvel.Kestrun/core/KestrunCache.h"
#include "Quorvel.Kestrun/core/LoggerService.h"
#include "Quorvel.Kestrun/rest/HttpStatus.h"

namespace Quorvel::Kestrun {

namespace {

// Whether to send the events again: these statuses say nothing about the events themselves.
bool ShouldRetainForRetry(int status) {
    // Below 1 there was no HTTP response. With 0, 401, 403 or 408 the events stay queued; a 400,
    // for example, lets them go.
    return status < 1 || status == HttpStatus::Unauthorized || status == HttpStatus::Forbidden ||
           status == HttpStatus::RequestTimeout;
}

std::string StageFor(int status) {
    if (HttpStatus::IsSuccess(status)) return "server_accepted";
    return ShouldRetainForRetry(status) ? "retained_for_retry" : "discard_selected";
}

} // namespace

Kiln::Task<int> AnalyticsHttpProcess::HandleUpdate(std::vector<std::string> batch) {
    const std::string requestId = _diagnostics.NewId();
    const auto send = Send(std::move(batch), requestId);
    // Waits without taking the result, so that a failure can be recorded before Get hands the
    // outcome on.
    co_await send.Completion();
    if (send.HasFailed())
        _diagnostics.Record("request_failed", {.reason = "exception_queue_retained",
                                               .transport = "http",
                                               .requestId = requestId,
                                               .error = send.Error()});
    co_return send.Get();
}

Kiln::Task<int> AnalyticsHttpProcess::Send(std::vector<std::string> batch, std::string requestId) {
    // Taken before the filter, so dropped events count as done. Of 5 events with 2 from another
    // player, 3 are sent: a 200 returns 5, a 401 returns 0.
    const int count = static_cast<int>(batch.size());
    const bool isSingle = count == 1;
    DiagnosticsDetails details{.transport = isSingle ? "http_single" : "http_batch", .requestId = requestId};
    const auto events = KeepPlayersEvents(batch, details);
    if (events.empty()) co_return count;

    LoggerService::Log(isSingle ? "Analytics event " + events[0].Type + " being sent as a single request"
                                : "Analytics events being sent as a batch request");
    if (!isSingle) details.count = static_cast<int>(events.size());
    details.withState = !isSingle;
    _diagnostics.RecordEach(batch, "send_attempt", details);
    const auto request =
        isSingle ? _analyticsApi.SendAnalyticsRequest(events[0].Type, events[0].IsTestUser, events[0], {})
                 : _analyticsApi.SendAnalyticsBatchRequest(events);
    const AnalyticsResponse answer = co_await request;

    const int status = answer.ResponseStatus;
    const bool isAccepted = HttpStatus::IsSuccess(status);
    // The count and the state belong to the attempt; the outcome lines carry the status instead.
    details.count.reset();
    details.withState = false;
    details.statusCode = status;
    if (!isAccepted) details.reason = status < 1 ? "no_http_response" : "http_status";
    _diagnostics.RecordEach(batch, StageFor(status), details);
    if (!isAccepted)
        LoggerService::Log(Kiln::Format(isSingle ? "Kestrun rejected some events with code: {0}, msg: {1}"
                                                 : "Kestrun rejected some events with code {0} msg: {1}",
                                        HttpStatus::Name(status), answer.Response));
    co_return ShouldRetainForRetry(status) ? 0 : count;
}

std::vector<KestrunAnalyticsEvent> AnalyticsHttpProcess::KeepPlayersEvents(std::vector<std::string>& batch,
                                                                           DiagnosticsDetails details) const {
    std::vector<KestrunAnalyticsEvent> events;
    std::vector<std::string> own;
    // Changes only this copy, so the caller's later lines don't get the reason.
    details.reason = "player_id_mismatch";
    for (const auto& payload : batch) {
        if (const auto event = KestrunAnalyticsEventConverter::DeserializeFor(_cache.PlayerId(), payload)) {
            events.push_back(*event);
            own.push_back(payload);
        } else {
            details.payload = &payload;
            _diagnostics.Record("discard_selected", details);
        }
    }
    // Replaced only after the loop, which reads batch and points details.payload into it. Both
    // lists now match index by index.
    batch = std::move(own);
    return events;
}

} // namespace Quorvel::Kestrun
