#pragma once

#include "Kiln/http/HttpRequest.h"
#include "Kiln/http/NetworkThread.h"
#include "Quorvel.Kestrun/websocket/WebsocketState.h"

#include <exception>
#include <functional>
#include <memory>
#include <string>

namespace Quorvel::Kestrun {

// One connection, over TLS and on a thread of its own. It is opened once. All that it tells arrives on the
// main thread. It takes long to compile, and so uses nothing that changes often.
class WebsocketClient {
public:
    // Gets each text, and how the connection ended: an empty text after a proper close.
    WebsocketClient(std::function<void(const std::string& text)> received,
                    std::function<void(const std::string& fault)> ended);
    // Ends the connection without a word.
    ~WebsocketClient();

    WebsocketState State() const;

    // Told of the end of a step: an IOError if it failed, or null.
    using StepEnded = std::function<void(const std::exception_ptr& error)>;
    void Connect(const std::string& url, Kiln::HttpHeaders headers, StepEnded ended);
    void Send(std::string text, StepEnded ended);
    void Close(std::string reason, StepEnded ended);

private:
    class Connection;
    std::shared_ptr<Connection> _connection; // also held by the thread
    Kiln::NetworkThread _thread;
};

} // namespace Quorvel::Kestrun
