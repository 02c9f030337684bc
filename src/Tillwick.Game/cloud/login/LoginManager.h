#pragma once

#include "Kiln/container/Lifecycle.h"
#include "ORBSDK.StateMachine/BaseMachine.h"
#include "Tillwick.Game/cloud/login/ILoginManager.h"

namespace Quorvel::Tillwick {

// Logs in as soon as the game starts, and again whenever the session is lost or the connection comes back.
class LoginManager : public ILoginManager, public Kiln::IInitializable, public Kiln::IDisposable {
public:
    void Initialize() override;
    void Dispose() override;

    Kiln::ReadOnlyProperty<LoginState> CurrentState() const override { return _currentState; }
    void RetryNow() override { _retryRequested.Publish(true); }
    Kiln::Stream<bool> RetryRequested() const { return _retryRequested; }

private:
    BaseMachine<LoginState> _machine;
    Kiln::Property<LoginState> _currentState{LoginState::NotConnected};
    Kiln::Subject<bool> _retryRequested;
    Kiln::Subscription _changes;
};

} // namespace Quorvel::Tillwick
