#include "Quorvel.Kestrun/websocket/Websocket.h"

#include "Kiln/base/EnumText.h"
#include "Kiln/http/Url.h"
#include "Kiln/json/JsonTable.h"
#include "Quorvel.Kestrun/core/LoggerService.h"
#include "Quorvel.Kestrun/rest/LogText.h"

namespace Quorvel::Kestrun {

namespace {

constexpr int pingTimeoutSeconds = 60;
constexpr double PingCloseTimeout = 5;

// Returns a callback that completes the task when a step of the client has ended.
WebsocketClient::StepEnded Finish(const Kiln::TaskSource<>& task) {
    return [task](const std::exception_ptr& error) { error ? task.Fail(error) : task.Set(); };
}

} // namespace

Websocket::Websocket(ISdkScheduler& scheduler)
    : _pingTimer(
          pingTimeoutSeconds, [this] { (void)OnPingTimeout(); }, scheduler),
      _client(
          std::make_unique<WebsocketClient>([this](const std::string& text) { HandleReceivedMessage(text); },
                                            [this](const std::string& fault) { HandleEnd(fault); })) {}

Kiln::Task<> Websocket::Connect(std::string host, std::string playerId, std::string authToken) {
    if (!_client) throw Kiln::InvalidOperationError("Websocket");
    const std::string path = host + "/websocket/ws/";
    LoggerService::Log("Connecting to wss://" + path + LogText::OfId(playerId));
    const Kiln::TaskSource<> connected;
    _client->Connect("https://" + path + Kiln::EscapeForUrl(playerId), {{"Authorization", authToken}},
                     Finish(connected));
    co_await connected.Task();
    LoggerService::Log("Connected to the WebSocket server.");
    if (_client) _pingTimer.Reset();
}

Kiln::Task<> Websocket::SendMessage(WebsocketMessage message) {
    if (GetState() != WebsocketState::Open) {
        const std::string text =
            "Cannot send message. The WebSocket is not Open. Websocket state: " + Kiln::EnumText(GetState());
        LoggerService::Log(text);
        throw WebsocketStateException(text, GetState());
    }
    const Kiln::TaskSource<> sent;
    _client->Send(Kiln::ToJson(message).Print(), Finish(sent));
    co_await sent.Task();
}

Kiln::Task<> Websocket::Close() {
    if (GetState() != WebsocketState::Open) co_return;
    const Kiln::TaskSource<> closed;
    _client->Close("Closing", Finish(closed));
    co_await closed.Task();
}

void Websocket::Dispose() {
    _client = nullptr;
    _pingTimer.Stop();
}

void Websocket::HandleReceivedMessage(const std::string& text) {
    if (text == "socket connection established") {
        LoggerService::Log("WebSocket connection established. Starting ping timer.");
        _pingTimer.Reset();
        _websocketConnected.Publish(true);
    } else if (text == "ping") {
        _pingTimer.Reset();
    } else {
        HandleTextMessage(text);
    }
}

void Websocket::HandleTextMessage(const std::string& text) {
    const std::string failure = "Failed to parse message: " + LogText::OfBody(text);
    WebsocketMessage message;
    try {
        message = Kiln::FromJson<WebsocketMessage>(Kiln::Json::Parse(text));
    } catch (const Kiln::Error& error) {
        LoggerService::Log(std::string("Failed to deserialize message: ") + error.what());
        return LoggerService::Log(failure);
    }
    if (message.Type.empty()) {
        LoggerService::Log("Failed to parse message type: " + LogText::OfBody(text));
        return LoggerService::Log(failure);
    }
    LoggerService::Log("Parsing message of type: " + message.Type + ", subtype: " + message.SubType);
    if (message.Type == WebsocketActionMessage::MessageType) return _messageReceived.Publish(message);
    LoggerService::Log("Message parser not implemented for message type " + message.Type);
    LoggerService::Log(failure);
}

void Websocket::HandleEnd(const std::string& fault) {
    if (fault.empty())
        LoggerService::Log("Received WebSocketMessageType.Close message.");
    else
        LoggerService::LogWarning("Websocket receive loop ended: " + fault);
}

Kiln::Task<> Websocket::OnPingTimeout() {
    const auto closing = Kiln::OrTimeout(Close(), PingCloseTimeout);
    co_await closing.Completion();
    if (closing.HasFailed())
        LoggerService::Log("Error closing websocket connection: " + Kiln::ErrorMessage(closing.Error()));
}

} // namespace Quorvel::Kestrun
