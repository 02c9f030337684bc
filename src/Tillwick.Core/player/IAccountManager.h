#pragma once

#include <string>

namespace Quorvel {

// The ids by which servers and partners know the player.
class IAccountManager {
public:
    virtual ~IAccountManager() = default;
    // The backend's id, or the one made on this device while there is none.
    virtual std::string PrivatePlayerId() const = 0;
    // Empty without an account.
    virtual std::string PublicPlayerId() const = 0;
    virtual bool HasKestrunAccount() const = 0;
};

} // namespace Quorvel
