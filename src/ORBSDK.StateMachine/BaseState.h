#pragma once

#include "Kiln/objects/Event.h"
#include "Kiln/streams/Subscription.h"

namespace Quorvel {

// What a machine does while it is in one of its states. Each time the machine enters the state it gets a new
// object; one that is left stays in memory until the tasks that it started have ended.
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

    // Asks the machine for another state. It listens only while this one is current.
    Kiln::Event<TStateType> ChangeEvent;

protected:
    virtual void OnActivate() = 0;
    virtual void OnDeactivate() {}
    virtual void ChangeState(TStateType nextState) { ChangeEvent.Raise(nextState); }
    bool IsActive() const { return _isActivated; }

    // What the state waits for. It ends with it, so that nothing late can do harm.
    Kiln::Subscriptions Subscriptions;

private:
    bool _isActivated = false;
};

// A state that works on something, such as the offer whose machine it is. TTarget is a pointer, or a shared
// pointer where a task of the state may outlive the machine's owner.
template <class TStateType, class TTarget> class BaseState : public BaseState<TStateType> {
public:
    TTarget Target{}; // set before the state is activated
};

} // namespace Quorvel
