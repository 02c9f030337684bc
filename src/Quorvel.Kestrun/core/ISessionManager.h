#pragma once

#include <string>

namespace Quorvel::Kestrun {

// The session with the backend, as those see it who call the backend.
class ISessionManager {
public:
    virtual ~ISessionManager() = default;
    // Whether calls can be made. Not while a session waits for the network to come back.
    virtual bool IsLoggedIn() const = 0;
    // The private id.
    virtual const std::string& PlayerId() const = 0;
    virtual const std::string& Token() const = 0;
};

} // namespace Quorvel::Kestrun
