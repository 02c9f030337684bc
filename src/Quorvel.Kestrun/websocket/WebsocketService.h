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

// Keeps a websocket open for the player who is logged in: it connects again when the connection is lost,
// after ever longer waits.
class WebsocketService {
public:
    WebsocketService(std::string host, const ISessionManager& sessionManager, ISdkScheduler& scheduler);
    ~WebsocketService();

    Kiln::Stream<WebsocketMessage> MessageReceived() const { return _messageReceived; }
    Kiln::Stream<bool> WebsocketConnected() const { return _websocketConnected; }
    WebsocketState State() const;

    // Begins to keep it open; called again, it makes haste.
    void Connect();
    // Answers whether the message went out. Never fails.
    Kiln::Task<bool> SendMessage(WebsocketMessage message);
    // Answers whether the server was told. Connect begins anew.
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

    std::shared_ptr<Websocket> _websocket; // null: never connected, or closed
    Kiln::Subscriptions _forwarding;
    Kiln::Gate _sending; // one message at a time
    Kiln::Subject<WebsocketMessage> _messageReceived;
    Kiln::Subject<bool> _websocketConnected;

    bool _isRunning = false;
    int _lifetime = 0; // grows with every close, so that older attempts know that they are over
    bool _isConnecting = false;
    WebsocketState _lastKnownState = WebsocketState::None;
    int _connectionAttempt = 0; // since the last success
    int _connectionDelay = 0;   // in milliseconds, before the next attempt
    Kiln::Subscription _stateChangeMonitorLoop;
    Kiln::Subscription _reconnectSchedule;
    bool _isDisposed = false;
};

} // namespace Quorvel::Kestrun
