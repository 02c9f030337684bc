#pragma once

#include "Kiln/tasks/Resumption.h"
#include "ORBSDK.StateMachine/StatesProvider.h"

#include <string>
#include <utility>
#include <vector>

namespace Quorvel {

// A state machine over an enumeration. Its owner or the current state requests the next state, and every
// change is reported once, in order.
template <class TStateType = void> class BaseMachine;

// The common base of all machines, written BaseMachine<>.
template <> class BaseMachine<void> {
public:
    BaseMachine(const BaseMachine&) = delete;
    BaseMachine& operator=(const BaseMachine&) = delete;
    virtual ~BaseMachine();

    // All machines that have not been disposed, the oldest first.
    static const std::vector<BaseMachine*>& Machines();

    // Raised after each change of state.
    Kiln::Event<> OnStateChanged;

    // The name of its class, unless SetName has set another one.
    std::string Name() const;
    void SetName(std::string name) { _name = std::move(name); }
    // Stored, but not used yet.
    bool IsLogEnabled() const { return _isLogEnabled; }
    void SetLog(bool isEnabled) { _isLogEnabled = isEnabled; }

    virtual void Dispose();

protected:
    BaseMachine();
    bool Disposed() const { return _disposed; }

private:
    std::string _name;
    bool _isLogEnabled = false;
    bool _disposed = false;
};

template <class TStateType> class BaseMachine : public BaseMachine<> {
public:
    TStateType CurrentState() const { return _currentState; }
    TStateType PrevState() const { return _prevState; }

    // Also leaves the current state, so that the next SetState can enter the same one again.
    void SetProvider(std::shared_ptr<IStatesProvider<TStateType>> provider) {
        Forget();
        _provider = std::move(provider);
    }

    // Leaves the current state and enters this one. Does nothing if they are the same.
    void SetState(TStateType currentType) {
        // Reports the previous change first: a state may request the next one while being entered or left.
        FlushPendingNotification();
        if (Disposed() || (_initialized && IsStatesEquals(_currentState, currentType))) return;
        if (!_provider) throw Kiln::InvalidOperationError(Name() + " has no provider of states.");
        _initialized = true;
        _notificationPending = true;
        _prevState = std::exchange(_currentState, currentType);
        const int change = ++_changeCount;
        Leave();
        // While being left, the old state may have set another state or disposed the machine.
        if (change != _changeCount || Disposed()) return;
        const auto state = _currentStateInstance = _provider->GetState(currentType);
        if (state) {
            _changes = state->ChangeEvent.Raised().Subscribe([this](TStateType next) { SetState(next); });
            state->Activate();
        }
        FlushPendingNotification();
    }

    void Dispose() override {
        Forget();
        BaseMachine<>::Dispose();
    }

protected:
    virtual bool IsStatesEquals(TStateType firstStateType, TStateType secondStateType) const {
        return firstStateType == secondStateType;
    }

private:
    void FlushPendingNotification() {
        if (std::exchange(_notificationPending, false)) OnStateChanged.Raise();
    }

    void Leave() {
        _changes.End();
        const auto state = std::exchange(_currentStateInstance, nullptr);
        if (!state) return;
        state->Deactivate();
        // The state may have requested this change in a function that still runs: frees the state in the next
        // frame.
        Kiln::Post([state] {});
    }

    void Forget() {
        if (_provider) _initialized = false;
        Leave();
        if (const auto provider = std::exchange(_provider, nullptr)) provider->Dispose();
    }

    TStateType _currentState{};
    TStateType _prevState{};
    std::shared_ptr<IStatesProvider<TStateType>> _provider;
    std::shared_ptr<BaseState<TStateType>> _currentStateInstance;
    Kiln::Subscription _changes;
    int _changeCount = 0;
    bool _initialized = false;
    bool _notificationPending = false;
};

} // namespace Quorvel
