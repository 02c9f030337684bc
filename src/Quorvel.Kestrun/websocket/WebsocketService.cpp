#include "Quorvel.Kestrun/websocket/WebsocketService.h"

#include "Kiln/base/EnumText.h"
#include "Kiln/base/Format.h"
#include "Quorvel.Kestrun/core/ISdkScheduler.h"
#include "Quorvel.Kestrun/core/ISessionManager.h"
#include "Quorvel.Kestrun/core/LoggerService.h"
#include "Quorvel.Kestrun/core/TaskExtensions.h"
#include "Quorvel.Kestrun/websocket/Websocket.h"

#include <algorithm>
#include <utility>

namespace Quorvel::Kestrun {

using Kiln::Format;

namespace {

constexpr int InitialDelayMs = 2000;
constexpr int MaxDelayMs = 30000;
constexpr double JitterFactor = 0.1;
constexpr int connectTimeoutSeconds = 10;
constexpr int sendTimeoutSeconds = 10;
constexpr int closeTimeoutSeconds = 5;

template <class T>
void LogFailure(const Kiln::Task<T>& step, const std::string& ifTooLate, const std::string& otherwise) {
    const bool isTooLate = Kiln::ErrorTypeName(step.Error()) == "TimeoutError";
    LoggerService::LogWarning(isTooLate ? ifTooLate : otherwise + Kiln::ErrorMessage(step.Error()));
}

} // namespace

WebsocketService::WebsocketService(std::string host, const ISessionManager& sessionManager,
                                   ISdkScheduler& scheduler)
    : _host(std::move(host)), _sessionManager(sessionManager), _scheduler(scheduler) {}

WebsocketService::~WebsocketService() = default;

WebsocketState WebsocketService::State() const {
    return _websocket ? _websocket->GetState() : WebsocketState::None;
}

void WebsocketService::Connect() {
    if (_isDisposed) return;
    if (!std::exchange(_isRunning, true)) {
        _connectionAttempt = 0;
        _connectionDelay = InitialDelayMs;
        _stateChangeMonitorLoop = Kiln::Subscription(_scheduler.ScheduleRepeating(
            [this] { MonitorStateChanges(); }, Kiln::TimeSpan::FromSeconds(1), false));
    }
    StartConnectAttempt();
}

void WebsocketService::StartConnectAttempt() {
    if (!_isRunning || _isConnecting || State() == WebsocketState::Open) return;
    _reconnectSchedule.End();
    (void)ConnectWebsocketAsync(_lifetime);
}

Kiln::Task<> WebsocketService::ConnectWebsocketAsync(int lifetime) {
    _isConnecting = true;
    LoggerService::Log(Format("Websocket connect attempt {0}.", ++_connectionAttempt));
    ReplaceWebsocket(std::make_shared<Websocket>(_scheduler));
    const auto attempt =
        Kiln::OrTimeout(_websocket->Connect(_host, _sessionManager.PlayerId(), _sessionManager.Token()),
                        connectTimeoutSeconds);
    co_await attempt.Completion();
    if (lifetime != _lifetime) co_return LoggerService::Log("Websocket connection attempt canceled.");
    _isConnecting = false;
    if (!attempt.HasFailed()) {
        _connectionAttempt = 0;
        _connectionDelay = InitialDelayMs;
        _lastKnownState = WebsocketState::Connecting; // so that even an immediate end is noticed
        co_return;
    }
    LogFailure(attempt,
               Format("Websocket connection attempt timed out after {0} seconds.", connectTimeoutSeconds),
               "Exception in Websocket Connect: ");
    _websocket->Dispose();
    ScheduleReconnect();
}

void WebsocketService::ReplaceWebsocket(std::shared_ptr<Websocket> next) {
    _forwarding.Clear();
    if (const auto old = std::exchange(_websocket, next)) old->Dispose();
    _forwarding.Add(next->MessageReceived().Subscribe(
        [this](const WebsocketMessage& message) { _messageReceived.Publish(message); }));
    _forwarding.Add(
        next->WebsocketConnected().Subscribe([this](bool) { _websocketConnected.Publish(true); }));
}

void WebsocketService::MonitorStateChanges() {
    const auto state = State();
    if (std::exchange(_lastKnownState, state) == state) return;
    LoggerService::Log("State changed: " + Kiln::EnumText(state));
    if (state <= WebsocketState::Open) return;
    LoggerService::Log("Connection lost, reconnecting");
    ScheduleReconnect();
}

void WebsocketService::ScheduleReconnect() {
    if (!_isRunning || !_reconnectSchedule.Ended()) return;
    const int delay = GetJitteredDelay(_connectionDelay);
    _connectionDelay = std::min(2 * _connectionDelay, MaxDelayMs);
    LoggerService::Log(Format("Retrying in {0} ms...", delay));
    _reconnectSchedule = Kiln::Subscription(_scheduler.ScheduleDelayed(
        [this] {
            _reconnectSchedule.End();
            StartConnectAttempt();
        },
        Kiln::TimeSpan::FromMilliseconds(delay)));
}

// Varies the delay, so that the phones don't all reconnect at once after an outage.
int WebsocketService::GetJitteredDelay(int delay) {
    return delay + static_cast<int>(delay * JitterFactor * (2 * _random.NextDouble() - 1));
}

Kiln::Task<bool> WebsocketService::SendMessage(WebsocketMessage message) {
    if (!_isRunning) co_return false;
    const auto send = Kiln::OrTimeout(SendWhenItIsFree(message), sendTimeoutSeconds);
    co_await send.Completion();
    if (!send.HasFailed()) co_return send.Get();
    LogFailure(send, Format("Websocket send canceled or timed out after {0} seconds.", sendTimeoutSeconds),
               "Websocket send failed: ");
    co_return false;
}

Kiln::Task<bool> WebsocketService::SendWhenItIsFree(WebsocketMessage message) {
    const auto& timers = Kiln::MainThreadUnscaled();
    const double due = timers.Now() + sendTimeoutSeconds;
    const auto pass = co_await _sending.Enter();
    if (timers.Now() >= due) co_return false; // too late: SendMessage has timed out
    if (State() != WebsocketState::Open) {
        LoggerService::Log("Cannot send message. The WebSocket is not Open. Websocket state: " +
                           Kiln::EnumText(State()));
        co_return false;
    }
    const auto websocket = _websocket;
    co_await websocket->SendMessage(message);
    co_return true;
}

Kiln::Task<bool> WebsocketService::Close() {
    LoggerService::Log("Closing Websocket connection.");
    ++_lifetime;
    _isRunning = _isConnecting = false;
    _stateChangeMonitorLoop.End();
    _reconnectSchedule.End();
    _forwarding.Clear();
    const auto websocket = std::exchange(_websocket, nullptr);
    if (!websocket) co_return true;
    const auto closing = Kiln::OrTimeout(websocket->Close(), closeTimeoutSeconds);
    co_await closing.Completion(); // the service may have been destroyed by then
    websocket->Dispose();
    if (!closing.HasFailed()) co_return true;
    LogFailure(closing,
               Format("Websocket close timed out after {0} seconds; disposing socket.", closeTimeoutSeconds),
               "Websocket close failed: ");
    co_return false;
}

void WebsocketService::Dispose() {
    if (std::exchange(_isDisposed, true)) return;
    TaskExtensions::Forget(Close(), "Unexpected exception while disposing websocket service");
}

} // namespace Quorvel::Kestrun
