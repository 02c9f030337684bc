/*
 * Holds the steps between the login states: a retry or a new connection starts an attempt, its
 * result picks the next state, and a lost session leads back to the start.
 */
#include "Tillwick.Game/cloud/login/LoginStates.h"

namespace Quorvel::Tillwick {

void NotConnectedLoginState::OnActivate() {
    // A connection that exists already doesn't count, or a failed login would start the next
    // attempt at once.
    const auto next = Kiln::Merge(_manager.RetryRequested(), _connection.WhenReconnected());
    Subscriptions.Add(next.Subscribe([this](bool) { ChangeState(LoginState::Authenticating); }));
}

Kiln::Task<> AuthenticatingLoginState::Authenticate() {
    const bool isLoggedIn = co_await _account.AuthenticateAsync();
    // The state may have been left during the wait, and a late result must not move the machine
    // then.
    if (IsActive()) ChangeState(isLoggedIn ? LoginState::Authenticated : LoginState::NotConnected);
}

void AuthenticatedLoginState::OnActivate() {
    Subscriptions.Add(_events.SessionLost().Subscribe([this](bool) {
        // Keeps the manager at hand, so that nothing of this state is needed after ChangeState.
        // The retry has to follow the change, since NotConnectedLoginState is the one that hears
        // it.
        auto& manager = _manager;
        ChangeState(LoginState::NotConnected);
        manager.RetryNow();
    }));
}

} // namespace Quorvel::Tillwick
