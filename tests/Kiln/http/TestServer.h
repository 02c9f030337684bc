#pragma once

#include <memory>
#include <optional>
#include <string>

// Answers each connection on this machine with one fixed text, with or without TLS, on a thread of its own.
// Without a text it says nothing until the client goes away.
class TestServer {
public:
    explicit TestServer(std::optional<std::string> answer, bool isSecure = false);
    ~TestServer();

    int Port() const;
    // All that the last client sent. Read it after the answer has arrived.
    std::string Received() const;
    // A file with the certificate, which is valid for "localhost" alone.
    std::string CertificateFile() const;

private:
    struct State;
    std::unique_ptr<State> _state;
};
