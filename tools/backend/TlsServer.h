#pragma once

#include "Quorvel.Kestrun/local/StandIn.h"

#include <memory>

class TestCertificate;

namespace Backend {

using Quorvel::Kestrun::Local::StandIn;

// Puts the stand-in behind TLS on a port of this machine, on a thread of its own.
class TlsServer {
public:
    // Port 0 is any free one.
    TlsServer(StandIn& standIn, const TestCertificate& certificate, int port = 0);
    // Ends in the middle of whatever it is doing.
    ~TlsServer();

    int Port() const;

private:
    struct State;
    std::unique_ptr<State> _state;
};

} // namespace Backend
