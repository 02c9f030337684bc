#include "Quorvel.Kestrun/analytics/AnalyticsWebsocketProcess.h"

#include "Kiln/json/JsonTable.h"
#include "Quorvel.Kestrun/analytics/AnalyticsDiagnostics.h"
#include "Quorvel.Kestrun/analytics/KestrunAnalyticsEventConverter.h"
#include "Quorvel.Kestrun/core/KestrunCache.h"
#include "Quorvel.Kestrun/core/LoggerService.h"
#include "Quorvel.Kestrun/rest/LogText.h"
#include "Quorvel.Kestrun/services/ConnectivityService.h"
#include "Quorvel.Kestrun/websocket/WebsocketService.h"

namespace Quorvel::Kestrun {

bool AnalyticsWebsocketProcess::HasOpenConnection() const {
    return _websockets && _websockets->State() == WebsocketState::Open;
}

Kiln::Task<int> AnalyticsWebsocketProcess::HandleUpdate(std::vector<std::string> batch) {
    const std::string requestId = _diagnostics.NewId();
    int handled = 0;
    for (const auto& payload : batch) {
        if (!_connectivity.ConnectionAvailable().Value() || !HasOpenConnection()) {
            _diagnostics.Record(
                "processing_deferred",
                {.reason = "network_not_reachable", .transport = "websocket", .withState = true});
            break;
        }
        const auto send = Send(payload, requestId);
        co_await send.Completion();
        if (send.HasFailed())
            _diagnostics.Record("request_failed", {.payload = &payload,
                                                   .reason = "exception_queue_retained",
                                                   .transport = "websocket",
                                                   .requestId = requestId,
                                                   .error = send.Error()});
        if (!send.Get()) break;
        ++handled;
    }
    co_return handled;
}

// Returns whether the event can leave the queue.
Kiln::Task<bool> AnalyticsWebsocketProcess::Send(std::string payload, std::string requestId) {
    const auto record = [&](const char* stage, const char* reason, bool withState = false) {
        _diagnostics.Record(stage, {.payload = &payload,
                                    .reason = reason,
                                    .transport = "websocket",
                                    .requestId = requestId,
                                    .withState = withState});
    };
    const auto event = KestrunAnalyticsEventConverter::DeserializeFor(_cache.PlayerId(), payload);
    if (!event) {
        LoggerService::Log("Player ID in analytics event (***)  doesn't match current player (" +
                           LogText::OfId(_cache.PlayerId()) + "). Skipping.");
        record("discard_selected", "player_id_mismatch");
        co_return true;
    }
    record("send_attempt", "", true);
    if (!co_await _websockets->SendMessage({event->PlayerId, "analytics", "", Kiln::ToJson(*event)})) {
        record("retained_for_retry", "websocket_send_failed");
        LoggerService::Log("Error sending analytics websocket message");
        co_return false;
    }
    record("socket_write_completed", "server_acceptance_unknown", true);
    LoggerService::Log("Analytics event " + event->Type + " sent via websockets");
    co_return true;
}

} // namespace Quorvel::Kestrun
