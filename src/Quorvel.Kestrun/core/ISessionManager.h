#pragma once

#include <string>

namespace Quorvel::Kestrun {

// The part of the session that requests to the backend need.
class ISessionManager {
public:
    virtual ~ISessionManager() = default;
    // Whether requests can be sent. False while the session waits for the network to come back.
    virtual bool IsLoggedIn() const = 0;
    // The private id.
    virtual const std::string& PlayerId() const = 0;
    virtual const std::string& Token() const = 0;
};

} // namespace Quorvel::Kestrun
