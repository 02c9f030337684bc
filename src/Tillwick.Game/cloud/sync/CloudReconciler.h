#pragma once

#include "Kiln/container/Lifecycle.h"
#include "Tillwick.Game/cloud/login/IAppBootState.h"
#include "Tillwick.Game/cloud/login/IConnectionCheckService.h"
#include "Tillwick.Game/cloud/login/ILoginManager.h"
#include "Tillwick.Game/cloud/sync/ISyncManager.h"

#include <optional>

namespace Quorvel::Tillwick {

// Synchronises with the cloud when the connection is back, at most once a minute.
class CloudReconciler : public Kiln::IInitializable, public Kiln::IDisposable {
public:
    CloudReconciler(const IConnectionCheckService& connection, ILoginManager& login, ISyncManager& sync,
                    const IAppBootState& boot)
        : _connection(connection), _login(login), _sync(sync), _boot(boot) {}

    void Initialize() override;
    void Dispose() override { _reconnections.End(); }

private:
    void Reconcile();

    const IConnectionCheckService& _connection;
    ILoginManager& _login;
    ISyncManager& _sync;
    const IAppBootState& _boot;
    std::optional<double> _lastAttempt; // by the steady clock
    Kiln::Subscription _reconnections;
};

} // namespace Quorvel::Tillwick
