#pragma once

#include "Kiln/tasks/Resumption.h"
#include "ORBSDK.StateMachine/StatesProvider.h"

#include <string>
#include <utility>
#include <vector>

namespace Quorvel {

// A machine that is in one of the states of an enumeration. Its owner or the state itself asks for the next
// one, and every change is told once, in order.
template <class TStateType = void> class BaseMachine;

// What all machines have in common, written BaseMachine<>.
template <> class BaseMachine<void> {
public:
    BaseMachine(const BaseMachine&) = delete;
    BaseMachine& operator=(const BaseMachine&) = delete;
    virtual ~BaseMachine();

    // All machines that have not been disposed, the oldest first.
    static const std::vector<BaseMachine*>& Machines();

    // After each change of state.
    Kiln::Event<> OnStateChanged;

    // Its class's name, until it is given another one.
    std::string Name() const;
    void SetName(std::string name) { _name = std::move(name); }
    // For machines that write a log of their own.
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

    // Leaves the current state object. The next SetState enters its state even if it is the same.
    void SetProvider(std::shared_ptr<IStatesProvider<TStateType>> provider) {
        Forget();
        _provider = std::move(provider);
    }

    // Leaves the current state and enters the other one. The same state again changes nothing.
    void SetState(TStateType currentType) {
        // First the change under way: a state may ask for the next one while it is being entered or left.
        FlushPendingNotification();
        if (Disposed() || (_initialized && IsStatesEquals(_currentState, currentType))) return;
        if (!_provider) throw Kiln::InvalidOperationError(Name() + " has no provider of states.");
        _initialized = true;
        _notificationPending = true;
        _prevState = std::exchange(_currentState, currentType);
        const int change = ++_changeCount;
        Leave();
        // The state that was left may have gone on to another one, or ended the machine.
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
        // It may be the one that asked, with its function still running: it is freed in the next frame.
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
