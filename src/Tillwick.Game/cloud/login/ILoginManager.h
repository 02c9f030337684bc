#pragma once

#include "Kiln/streams/Property.h"

namespace Quorvel::Tillwick {

enum class LoginState { NotConnected, Authenticating, Authenticated };

// Logs the player in to the backend.
class ILoginManager {
public:
    virtual ~ILoginManager() = default;
    virtual Kiln::ReadOnlyProperty<LoginState> CurrentState() const = 0;
    // Asks for a new attempt.
    virtual void Start() = 0;
};

} // namespace Quorvel::Tillwick
