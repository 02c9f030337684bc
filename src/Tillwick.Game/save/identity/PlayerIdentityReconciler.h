#pragma once

#include "Kiln/container/Lifecycle.h"
#include "Tillwick.Core/player/IAccountManager.h"
#include "Tillwick.Core/player/ICloudAuthService.h"
#include "Tillwick.Game/cloud/login/ILoginManager.h"
#include "Tillwick.Game/save/identity/IPlayerIdentitySink.h"

#include <string>
#include <vector>

namespace Quorvel::Tillwick {

// Passes the backend's player id to all outside services as soon as a login brings a new one.
class PlayerIdentityReconciler : public Kiln::IInitializable, public Kiln::IDisposable {
public:
    // cloudAuth is null without a login service.
    PlayerIdentityReconciler(const IAccountManager& accountManager, const ICloudAuthService* cloudAuth,
                             const ILoginManager& loginManager,
                             const std::vector<IPlayerIdentitySink*>& sinks)
        : _accountManager(accountManager), _cloudAuth(cloudAuth), _loginManager(loginManager), _sinks(sinks) {
    }

    void Initialize() override;
    void Dispose() override { _logins.End(); }

private:
    void ReStampIfKestrunIdChanged();

    const IAccountManager& _accountManager;
    const ICloudAuthService* _cloudAuth;
    const ILoginManager& _loginManager;
    const std::vector<IPlayerIdentitySink*> _sinks;
    std::string _stampedId; // last id passed to the services
    Kiln::Subscription _logins;
};

} // namespace Quorvel::Tillwick
