#pragma once

#include <string>

namespace Quorvel {

// The player's account at the backend. Both ids are empty until it is registered.
class ICloudAuthService {
public:
    virtual ~ICloudAuthService() = default;
    virtual std::string PlayerId() const = 0;
    virtual std::string PublicPlayerId() const = 0;
};

} // namespace Quorvel
