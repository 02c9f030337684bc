#pragma once

#include "Kiln/container/Lifecycle.h"
#include "Kiln/tasks/Task.h"
#include "Tillwick.Core/player/BaseData.h"
#include "Tillwick.Core/player/ICloudAuthService.h"

#include <string>
#include <vector>

namespace Quorvel::Kestrun {
class KestrunSDK;
}

namespace Quorvel::Tillwick {

class NetworkErrorSignal;

// The player's account at the backend.
class KestrunService : public ICloudAuthService, public Kiln::IDisposable {
public:
    KestrunService(Kestrun::KestrunSDK& sdk, const NetworkErrorSignal& errors, const BaseData& baseData)
        : _sdk(sdk), _errors(errors), _baseData(baseData) {}

    std::string PlayerId() const override;
    std::string PublicPlayerId() const override;
    // Whether the account was made since the game started.
    bool RegisteredThisSession() const { return _registeredThisSession; }

    // Logs in, and creates an account first if there is none. Returns whether the player is logged in; the
    // task never fails.
    Kiln::Task<bool> AuthenticateAsync();
    // For developers: the backend's environment that the game uses, and all that there are.
    std::string Environment() const;
    Kiln::Task<std::vector<std::string>> GetEnvironmentsAsync();
    void Dispose() override;

private:
    Kiln::Task<bool> Register();
    Kiln::Task<bool> Login();

    Kestrun::KestrunSDK& _sdk;
    const NetworkErrorSignal& _errors;
    const BaseData& _baseData;
    bool _registeredThisSession = false;
};

} // namespace Quorvel::Tillwick
