#pragma once

#include <memory>
#include <optional>
#include <string>

// A server on this machine that answers each connection with one fixed text, with or without TLS, on its own
// thread. Without a text, it stays silent.
class TestServer {
public:
    explicit TestServer(std::optional<std::string> answer, bool isSecure = false);
    ~TestServer();

    int Port() const;
    // Returns the last client's request. Call it after the response has arrived.
    std::string Received() const;
    // A file with the certificate, which is valid for "localhost" alone.
    std::string CertificateFile() const;

private:
    struct State;
    std::unique_ptr<State> _state;
};
