#include "Quorvel.Kestrun/analytics/KestrunAnalytics.h"

#include "Kiln/base/Format.h"
#include "Kiln/engine/Engine.h"
#include "Quorvel.Kestrun/KestrunSettings.h"
#include "Quorvel.Kestrun/analytics/KestrunAnalyticsEventConverter.h"
#include "Quorvel.Kestrun/core/ISessionManager.h"
#include "Quorvel.Kestrun/core/KestrunCache.h"
#include "Quorvel.Kestrun/core/LoggerService.h"
#include "Quorvel.Kestrun/core/TaskExtensions.h"
#include "Quorvel.Kestrun/services/ConnectivityService.h"

#include <algorithm>
#include <limits>
#include <utility>

namespace Quorvel::Kestrun {

using Kiln::Format;

namespace {

constexpr std::int64_t waitBeforeSend = 3 * Kiln::ticksPerSecond;
constexpr int BatchSize = 20;
constexpr int longestRetryDelay = 32;

} // namespace

KestrunAnalytics::KestrunAnalytics(AnalyticsApi& analyticsApi, WebsocketService* websocket,
                                   const KestrunCache& cache, const ISessionManager& sessionManager,
                                   ISdkScheduler& scheduler, const ConnectivityService& connectivity,
                                   const KestrunSettings& settings)
    : _sessionManager(sessionManager), _connectivity(connectivity),
      _forceHttpOnly(settings.ForceHttpOnlyAnalytics),
      _diagnostics(settings.EnableAnalyticsDiagnostics, cache.AppPath(), scheduler),
      _websocketProcess(websocket, cache, _diagnostics, connectivity),
      _httpProcess(analyticsApi, cache, _diagnostics),
      _reports(cache.AppPath() + "/kestrunEvents.log", scheduler, _diagnostics) {
    _diagnostics.CurrentState = [this] {
        return AnalyticsDiagnostics::State{_sessionManager.IsLoggedIn(), _isPaused};
    };
}

// Not a coroutine: any thread may call this, but coroutines and sending belong to the main thread.
Kiln::Task<> KestrunAnalytics::AddMessage(KestrunAnalyticsEvent event) {
    try {
        Store(event);
    } catch (...) {
        const Kiln::TaskSource<> failed;
        failed.Fail(std::current_exception());
        return failed.Task();
    }
    if (std::this_thread::get_id() == _mainThread) return SendAtOnce();
    Kiln::Post([self = _self] {
        if (self) TaskExtensions::Forget(self->SendAtOnce(), "Sending an analytics event failed");
    });
    return Kiln::Finished();
}

Kiln::Task<> KestrunAnalytics::SendAtOnce() {
    return !_isPaused && UseWebsocket() ? ProcessQueue() : Kiln::Finished();
}

void KestrunAnalytics::Store(const KestrunAnalyticsEvent& event) {
    const std::string id = _diagnostics.NewId();
    _diagnostics.Record("collected", {.withState = true, .eventData = &event, .eventId = id});
    if (_isDisposed) {
        _diagnostics.Record("discarded",
                            {.reason = "analytics_disposed", .eventData = &event, .eventId = id});
        return;
    }
    const int count = _reports.Enqueue(KestrunAnalyticsEventConverter::Serialize(event, id));
    LoggerService::Log("Saved analytics event to cache: " + event.Type);
    LoggerService::Log(Format("Analytics Queue size after addition: {0}", count));
    if (count == 1) _sendAfter = Kiln::Engine::Current().clock.UtcTicks() + waitBeforeSend;
}

Kiln::Task<> KestrunAnalytics::ProcessQueue() {
    const std::string reason = ReasonToWait();
    if (!reason.empty()) {
        if (std::exchange(_lastDeferredReason, reason) != reason)
            _diagnostics.Record("processing_deferred", {.reason = reason, .withState = true});
        co_return;
    }
    if (std::exchange(_isProcessing, true)) co_return;
    if (!std::exchange(_lastDeferredReason, "").empty())
        _diagnostics.Record("processing_resumed", {.withState = true});
    const auto pass = DoProcessQueue();
    co_await pass.Completion();
    _isProcessing = false;
    if (!pass.HasFailed()) co_return;
    _diagnostics.Record("processing_failed", {.error = pass.Error()});
    pass.Get(); // throws the error again
}

std::string KestrunAnalytics::ReasonToWait() const {
    if (_isDisposed) return "disposed";
    if (_isPaused) return "paused";
    if (!_sessionManager.IsLoggedIn()) return "waiting_for_login";
    return _connectivity.ConnectionAvailable().Value() ? "" : "network_not_reachable";
}

Kiln::Task<> KestrunAnalytics::DoProcessQueue() {
    const bool isWebsocket = UseWebsocket();
    const int count = _reports.Count();
    const auto& clock = Kiln::Engine::Current().clock;
    const bool isGathering = count < BatchSize && clock.UtcTicks() < _sendAfter;
    if (!isWebsocket && (clock.MonotonicSeconds() < _retryAfter || isGathering)) co_return;
    const auto batch = _reports.Peek(isWebsocket ? count : BatchSize);
    if (batch.empty()) co_return;

    const std::string transport = isWebsocket ? "websocket" : "http";
    const int size = static_cast<int>(batch.size());
    _diagnostics.RecordEach(batch, "selected_for_send",
                            {.transport = transport, .count = size, .withState = true});
    const int handled =
        isWebsocket ? co_await _websocketProcess.HandleUpdate(batch) : co_await SendOverHttp(batch);
    if (_isDisposed) co_return;
    LoggerService::Log(isWebsocket
                           ? Format("Sent event through websocket. Sent count: {0}/{1}", handled, size)
                           : Format("Sent event through HTTP. Sent: {0}/{1}", handled, _reports.Count()));
    if (handled > 0) {
        _retryDelaySeconds = 0;
        _retryAfter = 0;
        LoggerService::Log(Format("Dequeuing {0} analytics events", handled));
        _diagnostics.RecordEach({batch.begin(), batch.begin() + handled}, "dequeue_requested");
        _reports.Dequeue(handled, batch);
    }
    LoggerService::Log(Format("Queue size after send: {0}", _reports.Count()));
}

Kiln::Task<int> KestrunAnalytics::SendOverHttp(std::vector<std::string> batch) {
    const auto send = _httpProcess.HandleUpdate(std::move(batch));
    co_await send.Completion();
    if (send.HasFailed() || send.Get() == 0) ScheduleHttpRetry();
    co_return send.Get();
}

void KestrunAnalytics::ScheduleHttpRetry() {
    _retryDelaySeconds = _retryDelaySeconds == 0 ? 2 : std::min(2 * _retryDelaySeconds, longestRetryDelay);
    _retryAfter = Kiln::Engine::Current().clock.MonotonicSeconds() + _retryDelaySeconds;
    _diagnostics.Record(
        "retry_scheduled",
        {.reason = "http_backoff", .transport = "http", .retryDelaySeconds = _retryDelaySeconds});
}

void KestrunAnalytics::AppPaused() {
    if (_isPaused.exchange(true)) return;
    _reports.Pause();
    _diagnostics.Record("paused");
    _diagnostics.Flush();
}

void KestrunAnalytics::AppResumed() {
    if (!_isPaused || _isDisposed) return;
    _isPaused = false;
    _reports.Resume();
    _diagnostics.Record("resumed");
}

void KestrunAnalytics::Dispose() {
    _isPaused = _isDisposed = true;
    _reports.Dispose();
    _diagnostics.Dispose();
}

} // namespace Quorvel::Kestrun
