/*
 * Turns login, reconnection and session signals into one retry loop around ConfigsRunner. A signal
 * starts the loop unless it is already running. The loop waits for a login, refreshes, and ends at
 * the first outcome other than Failed. Dispose() ends both the subscriptions and the loop.
 */
#include "Tillwick.Game/cloud/config/ConfigRefreshCoordinator.h"

#include "Tillwick.Core/Consts.h"
#include "Tillwick.Game/cloud/config/ConfigsRunner.h"
#include "Tillwick.Game/cloud/config/ConfigsSettingsManager.h"
#include "Tillwick.Game/cloud/login/IConnectionCheckService.h"
#include "Tillwick.Game/cloud/login/ILoginManager.h"
#include "Tillwick.Game/cloud/login/KestrunSessionEvents.h"

namespace Quorvel::Tillwick {

static constexpr double RetryCooldown = Consts::ConfigRefreshRetryCooldownSec;
static constexpr double AuthWait = 30;

void ConfigRefreshCoordinator::Initialize() {
    _subscriptions.Add(_login.CurrentState().Subscribe([this](LoginState state) {
        if (state != LoginState::Authenticated) return;
        // Comes before the check, because a change of account empties the settings and so makes
        // HasReceived() false.
        _runner.UpdateAccount();
        RefreshIfNeeded();
    }));
    _subscriptions.Add(_connection.WhenReconnected().Subscribe([this](bool) { RefreshIfNeeded(); }));
    _subscriptions.Add(_session.SessionEvents().Subscribe([this](const std::string&) { RequestRefresh(); }));
}

void ConfigRefreshCoordinator::Dispose() {
    _subscriptions.End();
    _refresh.End();
}

void ConfigRefreshCoordinator::RefreshIfNeeded() {
    if (!_settings.HasReceived()) RequestRefresh();
}

void ConfigRefreshCoordinator::RequestRefresh() {
    if (!IsRunning()) _refresh = Refresh();
}

Kiln::Routine ConfigRefreshCoordinator::Refresh() {
    auto& scheduler = Kiln::MainThreadUnscaled();
    for (;;) {
        if (!_login.IsLoggedIn()) {
            _login.RetryNow();
            const auto settled =
                _login.CurrentState()
                    .Filter([](LoginState state) { return state != LoginState::Authenticating; })
                    .Map([](LoginState) { return true; });
            // Limits the wait, since a login may stay in Authenticating. After 30 seconds,
            // IsLoggedIn() decides below.
            const auto timeIsUp = Kiln::Timer(AuthWait, scheduler).Map([](std::int64_t) { return true; });
            co_await Kiln::Signal(Kiln::Merge<bool>(settled, timeIsUp));
        }
        // Without a login this goes straight to the cooldown. Unchanged ends the loop just as Held
        // does.
        if (_login.IsLoggedIn() && co_await _runner.RefreshAsync() != CampaignRefreshOutcome::Failed)
            co_return;
        co_await Kiln::Seconds(RetryCooldown, scheduler);
    }
}

} // namespace Quorvel::Tillwick
