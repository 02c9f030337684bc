#pragma once

#include "Kiln/tasks/Task.h"
#include "ORBSDK.StateMachine/BaseState.h"
#include "Tillwick.Game/cloud/login/IConnectionCheckService.h"
#include "Tillwick.Game/cloud/login/KestrunService.h"
#include "Tillwick.Game/cloud/login/KestrunSessionEvents.h"
#include "Tillwick.Game/cloud/login/LoginManager.h"

// The states of LoginManager.
namespace Quorvel::Tillwick {

// Waits for LoginManager::RetryNow, or until the connection comes back.
class NotConnectedLoginState : public BaseState<LoginState> {
public:
    NotConnectedLoginState(const LoginManager& manager, const IConnectionCheckService& connection)
        : _manager(manager), _connection(connection) {}

protected:
    void OnActivate() override;

private:
    const LoginManager& _manager;
    const IConnectionCheckService& _connection;
};

class AuthenticatingLoginState : public BaseState<LoginState> {
public:
    explicit AuthenticatingLoginState(KestrunService& account) : _account(account) {}

protected:
    void OnActivate() override { Kiln::Forget(Authenticate(), "logging in"); }

private:
    Kiln::Task<> Authenticate();

    KestrunService& _account;
};

// Lasts as long as the session. When that is lost, the player is logged in again at once.
class AuthenticatedLoginState : public BaseState<LoginState> {
public:
    AuthenticatedLoginState(LoginManager& manager, const KestrunSessionEvents& events)
        : _manager(manager), _events(events) {}

protected:
    void OnActivate() override;

private:
    LoginManager& _manager;
    const KestrunSessionEvents& _events;
};

} // namespace Quorvel::Tillwick
