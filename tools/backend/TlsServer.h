#pragma once

#include "Quorvel.Kestrun/local/StandIn.h"

#include <memory>

class TestCertificate;

namespace Backend {

using Quorvel::Kestrun::Local::StandIn;

// Serves the StandIn over TLS on a port of this machine, on a thread of its own.
class TlsServer {
public:
    // Port 0 means any free one.
    TlsServer(StandIn& standIn, const TestCertificate& certificate, int port = 0);
    // Stops at once, even during a response.
    ~TlsServer();

    int Port() const;

private:
    struct State;
    std::unique_ptr<State> _state;
};

} // namespace Backend
