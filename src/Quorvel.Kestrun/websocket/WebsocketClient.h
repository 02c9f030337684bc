#pragma once

#include "Kiln/http/HttpRequest.h"
#include "Kiln/http/NetworkThread.h"
#include "Quorvel.Kestrun/websocket/WebsocketState.h"

#include <exception>
#include <functional>
#include <memory>
#include <string>

namespace Quorvel::Kestrun {

// A websocket connection over TLS, on its own thread. It can be opened once. Callbacks run on the main
// thread. Takes long to compile, so it includes nothing that changes often.
class WebsocketClient {
public:
    // The callbacks get each text, and why the connection ended, which is empty after a proper close.
    WebsocketClient(std::function<void(const std::string& text)> received,
                    std::function<void(const std::string& fault)> ended);
    // Ends the connection without a closing handshake.
    ~WebsocketClient();

    WebsocketState State() const;

    // Called when a step has ended: with an IOError if it failed, otherwise with null.
    using StepEnded = std::function<void(const std::exception_ptr& error)>;
    void Connect(const std::string& url, Kiln::HttpHeaders headers, StepEnded ended);
    void Send(std::string text, StepEnded ended);
    void Close(std::string reason, StepEnded ended);

private:
    class Connection;
    std::shared_ptr<Connection> _connection; // shared with the thread
    Kiln::NetworkThread _thread;
};

} // namespace Quorvel::Kestrun
