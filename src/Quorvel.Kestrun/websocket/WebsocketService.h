#pragma once

#include "Kiln/base/Random.h"
#include "Kiln/tasks/Task.h"
#include "Quorvel.Kestrun/websocket/WebsocketMessage.h"
#include "Quorvel.Kestrun/websocket/WebsocketState.h"

#include <memory>
#include <string>

namespace Quorvel::Kestrun {

class ISdkScheduler;
class ISessionManager;
class Websocket;

// Keeps a websocket open for the logged-in player. Reconnects after a lost connection, at growing intervals.
class WebsocketService {
public:
    WebsocketService(std::string host, const ISessionManager& sessionManager, ISdkScheduler& scheduler);
    ~WebsocketService();

    Kiln::Stream<WebsocketMessage> MessageReceived() const { return _messageReceived; }
    Kiln::Stream<bool> WebsocketConnected() const { return _websocketConnected; }
    WebsocketState State() const;

    // Opens the connection and keeps it open. Another call skips the wait before the next attempt.
    void Connect();
    // Returns whether the message was sent. Never fails.
    Kiln::Task<bool> SendMessage(WebsocketMessage message);
    // Returns false if closing failed or took too long. Connect can be called again.
    Kiln::Task<bool> Close();
    void Dispose();

private:
    void StartConnectAttempt();
    Kiln::Task<> ConnectWebsocketAsync(int lifetime);
    void MonitorStateChanges();
    void ScheduleReconnect();
    int GetJitteredDelay(int delay);
    void ReplaceWebsocket(std::shared_ptr<Websocket> next);
    Kiln::Task<bool> SendWhenItIsFree(WebsocketMessage message);

    std::string _host;
    const ISessionManager& _sessionManager;
    ISdkScheduler& _scheduler;
    Kiln::Random _random;

    std::shared_ptr<Websocket> _websocket; // null before Connect and after Close
    Kiln::Subscriptions _forwarding;
    Kiln::Gate _sending; // one message at a time
    Kiln::Subject<WebsocketMessage> _messageReceived;
    Kiln::Subject<bool> _websocketConnected;

    bool _isRunning = false;
    int _lifetime = 0; // increases with every Close, which invalidates older attempts
    bool _isConnecting = false;
    WebsocketState _lastKnownState = WebsocketState::None;
    int _connectionAttempt = 0; // number of attempts since the last success
    int _connectionDelay = 0;   // milliseconds before the next attempt
    Kiln::Subscription _stateChangeMonitorLoop;
    Kiln::Subscription _reconnectSchedule;
    bool _isDisposed = false;
};

} // namespace Quorvel::Kestrun
