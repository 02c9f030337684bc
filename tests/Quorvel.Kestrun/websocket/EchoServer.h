#pragma once

#include <memory>
#include <string>

class TestCertificate;

namespace Quorvel::Kestrun {

// A websocket server for one client at a time. It greets like the backend and sends every text back: in three
// frames, after a binary one. "bye" makes it close the connection.
class EchoServer {
public:
    // Port 0 chooses a free port.
    explicit EchoServer(const TestCertificate& certificate, int port = 0);
    // Drops the client without a closing message.
    ~EchoServer();

    int Port() const;
    // From now on it closes each connection right after the greeting.
    void HangUp();
    // What the last client asked for: the path and the header "Authorization".
    std::string Asked() const;
    // How the last connection ended, such as "1000 Closing".
    std::string Ending() const;

private:
    struct State;
    std::unique_ptr<State> _state;
};

} // namespace Quorvel::Kestrun
