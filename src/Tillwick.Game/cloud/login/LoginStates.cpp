#include "Tillwick.Game/cloud/login/LoginStates.h"

namespace Quorvel::Tillwick {

void NotConnectedLoginState::OnActivate() {
    const auto connected = _connection.IsConnected().Skip(1).Filter([](bool is) { return is; });
    _next = Kiln::Merge(_manager.RetryRequested(), connected).Subscribe([this](bool) {
        ChangeState(LoginState::Authenticating);
    });
}

Kiln::Task<> AuthenticatingLoginState::Authenticate() {
    const bool isLoggedIn = co_await _account.AuthenticateAsync();
    if (IsActive()) ChangeState(isLoggedIn ? LoginState::Authenticated : LoginState::NotConnected);
}

void AuthenticatedLoginState::OnActivate() {
    _lost = _events.SessionLost().Subscribe([this](bool) {
        auto& manager = _manager;
        ChangeState(LoginState::NotConnected);
        manager.RetryNow();
    });
}

} // namespace Quorvel::Tillwick
