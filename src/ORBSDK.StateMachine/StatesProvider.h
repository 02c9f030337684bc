#pragma once

#include "Kiln/container/Container.h"
#include "ORBSDK.StateMachine/BaseState.h"

#include <functional>
#include <map>
#include <memory>

namespace Quorvel {

// Makes the state objects of a machine.
template <class TState> class IStatesProvider {
public:
    virtual ~IStatesProvider() = default;
    // Returns a new object for the state, or null if the state has no class.
    virtual std::shared_ptr<BaseState<TState>> GetState(TState state) = 0;
    virtual void Dispose() = 0;
};

// Creates the object of each state from its class, with the services that the constructor asks for:
//   StatesProvider<Light>().State<GreenState>(Light::Green).State<RedState>(Light::Red)
template <class TState, class TTarget = void> class StatesProvider;

template <class TState> class StatesProvider<TState, void> : public IStatesProvider<TState> {
public:
    // Sets the container that provides the services for all states of this enumeration. Must be called before
    // a machine runs.
    static void Install(Kiln::Container& container) { _container = container.weak_from_this(); }

    template <std::derived_from<BaseState<TState>> TStateImpl> StatesProvider& State(TState type) {
        Add<TStateImpl>(type);
        return *this;
    }

    std::shared_ptr<BaseState<TState>> GetState(TState state) override {
        const auto found = _makers.find(state);
        if (found == _makers.end()) return nullptr;
        const auto container = _container.lock();
        if (!container) throw Kiln::InvalidOperationError("The states' container is not installed.");
        return found->second(*container);
    }
    void Dispose() override { _makers.clear(); }

protected:
    template <class TStateImpl> void Add(TState type) {
        const auto make = [](Kiln::Container& container) { return container.Create<TStateImpl>(); };
        if (!_makers.emplace(type, make).second)
            throw Kiln::KeyError("There is already a class for the state of " + Kiln::TypeName<TStateImpl>() +
                                 ".");
    }

private:
    inline static std::weak_ptr<Kiln::Container> _container;
    std::map<TState, std::function<std::shared_ptr<BaseState<TState>>(Kiln::Container&)>> _makers;
};

// The same for states that all work on one target.
template <class TState, class TTarget> class StatesProvider : public StatesProvider<TState> {
public:
    explicit StatesProvider(TTarget target) : _target(std::move(target)) {}

    template <std::derived_from<BaseState<TState, TTarget>> TStateImpl> StatesProvider& State(TState type) {
        this->template Add<TStateImpl>(type);
        return *this;
    }

    std::shared_ptr<BaseState<TState>> GetState(TState state) override {
        const auto made =
            std::static_pointer_cast<BaseState<TState, TTarget>>(StatesProvider<TState>::GetState(state));
        if (made) made->Target = _target;
        return made;
    }

private:
    TTarget _target;
};

} // namespace Quorvel
