#pragma once

#include "Kiln/base/Error.h"
#include "Kiln/tasks/Task.h"
#include "Quorvel.Kestrun/websocket/PingTimer.h"
#include "Quorvel.Kestrun/websocket/WebsocketClient.h"
#include "Quorvel.Kestrun/websocket/WebsocketMessage.h"

#include <memory>
#include <string>

namespace Quorvel::Kestrun {

// Raised when a message is to be sent over a websocket that isn't open.
class WebsocketStateException : public Kiln::Error {
public:
    WebsocketStateException(const std::string& message, WebsocketState state)
        : Error(message), State(state) {}
    WebsocketState State;
};

// A connection of the player to the backend. Both sides may send at any time. Closes after a minute without a
// ping.
class Websocket : public std::enable_shared_from_this<Websocket> {
public:
    explicit Websocket(ISdkScheduler& scheduler);

    // Sends the messages of type "websocket"; others are only logged.
    Kiln::Stream<WebsocketMessage> MessageReceived() const { return _messageReceived; }
    // Sends true when the backend has confirmed the connection.
    Kiln::Stream<bool> WebsocketConnected() const { return _websocketConnected; }
    // Closed after Dispose.
    WebsocketState GetState() const { return _client ? _client->State() : WebsocketState::Closed; }

    // Connect works once. Only one of these may be in progress at a time.
    Kiln::Task<> Connect(std::string host, std::string playerId, std::string authToken);
    Kiln::Task<> SendMessage(WebsocketMessage message);
    // Does nothing if the connection isn't open.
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
