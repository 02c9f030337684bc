#pragma once

#include "Kiln/http/HttpRequest.h"
#include "Kiln/http/NetworkThread.h"
#include "Kiln/tasks/Task.h"
#include "Quorvel.Kestrun/websocket/WebsocketState.h"

#include <functional>
#include <memory>
#include <string>

namespace Quorvel::Kestrun {

// One connection, over TLS and on a thread of its own. It is opened once. All that it tells arrives on the
// main thread.
class WebsocketClient {
public:
    // Gets each text, and how the connection ended: an empty text after a proper close.
    WebsocketClient(std::function<void(const std::string& text)> received,
                    std::function<void(const std::string& fault)> ended);
    // Ends the connection without a word.
    ~WebsocketClient();

    WebsocketState State() const;

    // These fail with an IOError.
    Kiln::Task<> Connect(std::string url, Kiln::HttpHeaders headers);
    Kiln::Task<> Send(std::string text);
    Kiln::Task<> Close(std::string reason);

private:
    class Connection;
    std::shared_ptr<Connection> _connection; // also held by the thread
    Kiln::NetworkThread _thread;
};

} // namespace Quorvel::Kestrun
