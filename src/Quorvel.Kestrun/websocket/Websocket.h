#pragma once

#include "Kiln/base/Error.h"
#include "Kiln/tasks/Task.h"
#include "Quorvel.Kestrun/websocket/PingTimer.h"
#include "Quorvel.Kestrun/websocket/WebsocketClient.h"
#include "Quorvel.Kestrun/websocket/WebsocketMessage.h"

#include <memory>
#include <string>

namespace Quorvel::Kestrun {

// Something was to be sent over a websocket that is not open.
class WebsocketStateException : public Kiln::Error {
public:
    WebsocketStateException(const std::string& message, WebsocketState state)
        : Error(message), State(state) {}
    WebsocketState State;
};

// One connection of the player to the backend, which sends messages at any time. It closes when the backend
// has not sent a ping for a minute.
class Websocket : public std::enable_shared_from_this<Websocket> {
public:
    explicit Websocket(ISdkScheduler& scheduler);

    // Messages that can be read.
    Kiln::Stream<WebsocketMessage> MessageReceived() const { return _messageReceived; }
    // The backend has said hello.
    Kiln::Stream<bool> WebsocketConnected() const { return _websocketConnected; }
    // Closed once it has been disposed.
    WebsocketState GetState() const { return _client ? _client->State() : WebsocketState::Closed; }

    // Works once. Only one of these may be under way.
    Kiln::Task<> Connect(std::string host, std::string playerId, std::string authToken);
    Kiln::Task<> SendMessage(WebsocketMessage message);
    // Does nothing when it isn't open.
    Kiln::Task<> Close();

    void Dispose();

    std::shared_ptr<const void> KeepAlive() const { return weak_from_this().lock(); }

private:
    void HandleReceivedMessage(const std::string& text);
    void HandleTextMessage(const std::string& text);
    void HandleEnd(const std::string& fault);
    Kiln::Task<> OnPingTimeout();

    Kiln::Subject<WebsocketMessage> _messageReceived;
    Kiln::Subject<bool> _websocketConnected;
    PingTimer _pingTimer;
    std::unique_ptr<WebsocketClient> _client;
};

} // namespace Quorvel::Kestrun
