#pragma once

#include "Kiln/objects/Event.h"
#include "Kiln/streams/Subscription.h"

namespace Quorvel {

// The behaviour of a machine in one of its states. Each time the machine enters the state, it gets a
// new object. The object stays in memory until its tasks have ended, even if the machine has left the state.
template <class TStateType, class TTarget = void> class BaseState;

template <class TStateType> class BaseState<TStateType, void> {
public:
    virtual ~BaseState() = default;

    void Activate() {
        _isActivated = true;
        OnActivate();
    }
    void Deactivate() {
        if (!_isActivated) return;
        OnDeactivate();
        Subscriptions.End();
        _isActivated = false;
    }

    // Asks the machine for another state. Ignored unless this state is the current one.
    Kiln::Event<TStateType> ChangeEvent;

protected:
    virtual void OnActivate() = 0;
    virtual void OnDeactivate() {}
    virtual void ChangeState(TStateType nextState) { ChangeEvent.Raise(nextState); }
    bool IsActive() const { return _isActivated; }

    // The state's subscriptions. They end when the machine leaves it, so that late values do no harm.
    Kiln::Subscriptions Subscriptions;

private:
    bool _isActivated = false;
};

// A state with a target, such as the offer that owns the machine. TTarget is a pointer, or a shared pointer
// if a task of the state may outlive the owner.
template <class TStateType, class TTarget> class BaseState : public BaseState<TStateType> {
public:
    TTarget Target{}; // set before the state is activated
};

} // namespace Quorvel
