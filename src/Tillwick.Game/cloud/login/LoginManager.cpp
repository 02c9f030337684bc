/*
 * Builds the state machine of the login and copies its state into a property that the rest of the
 * game can watch.
 */
#include "Tillwick.Game/cloud/login/LoginManager.h"

#include "Tillwick.Core/Consts.h"
#include "Tillwick.Game/cloud/login/LoginStates.h"

namespace Quorvel::Tillwick {

void LoginManager::Initialize() {
    // Subscribed before the first SetState, so that no change is missed.
    _changes = _machine.OnStateChanged.Raised().Subscribe(
        [this](Kiln::NoValue) { _currentState.Set(_machine.CurrentState()); });
    _machine.SetName(std::string(Consts::TagLogin));
    auto states = std::make_shared<StatesProvider<LoginState>>();
    states->State<NotConnectedLoginState>(LoginState::NotConnected)
        .State<AuthenticatingLoginState>(LoginState::Authenticating)
        .State<AuthenticatedLoginState>(LoginState::Authenticated);
    _machine.SetProvider(states);
    _machine.SetState(LoginState::NotConnected);
    // This must come last, because only NotConnectedLoginState listens for retries, and only once
    // it is active.
    RetryNow();
}

void LoginManager::Dispose() {
    _changes.End();
    _machine.Dispose();
}

} // namespace Quorvel::Tillwick
