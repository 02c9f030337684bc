#pragma once

#include "Kiln/streams/Property.h"

namespace Quorvel::Tillwick {

enum class LoginState { NotConnected, Authenticating, Authenticated };

// Keeps the player logged in to the backend whenever that is possible.
class ILoginManager {
public:
    virtual ~ILoginManager() = default;
    virtual Kiln::ReadOnlyProperty<LoginState> CurrentState() const = 0;
    bool IsLoggedIn() const { return CurrentState().Value() == LoginState::Authenticated; }
    // Tries to log in now. Does nothing during an attempt, or if the player is logged in.
    virtual void RetryNow() = 0;
};

} // namespace Quorvel::Tillwick
