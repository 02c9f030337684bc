#pragma once

#include "Kiln/container/Lifecycle.h"
#include "Kiln/tasks/Routine.h"

namespace Quorvel::Tillwick {

class ConfigsRunner;
class ConfigsSettingsManager;
class IConnectionCheckService;
class ILoginManager;
class KestrunSessionEvents;

// Requests campaigns after a login or reconnection if there are none yet, and whenever the session is lost or
// renewed. A renewal comes every hour. Repeats failed requests.
class ConfigRefreshCoordinator : public Kiln::IInitializable, public Kiln::IDisposable {
public:
    ConfigRefreshCoordinator(ConfigsRunner& runner, const ConfigsSettingsManager& settings,
                             ILoginManager& login, const IConnectionCheckService& connection,
                             const KestrunSessionEvents& session)
        : _runner(runner), _settings(settings), _login(login), _connection(connection), _session(session) {}
    void Initialize() override;
    void Dispose() override;

    // Does nothing while a refresh is under way.
    void RequestRefresh();
    bool IsRunning() const { return !_refresh.Ended(); }

private:
    void RefreshIfNeeded();
    Kiln::Routine Refresh();

    ConfigsRunner& _runner;
    const ConfigsSettingsManager& _settings;
    ILoginManager& _login;
    const IConnectionCheckService& _connection;
    const KestrunSessionEvents& _session;
    Kiln::Subscriptions _subscriptions;
    Kiln::Subscription _refresh;
};

} // namespace Quorvel::Tillwick
