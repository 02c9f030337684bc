#pragma once

#include "Kiln/tasks/Task.h"

namespace Kiln {

// A function that runs over many frames: it starts at once, and continues after each co_await. A component
// runs it with Play(Wave()). Ending a routine drops the rest of the function, even if the function itself
// ends it.
class [[nodiscard]] Routine {
    struct State : IEnds {
        void End() override {
            ending = true;
            if (!running && coroutine) std::exchange(coroutine, nullptr).destroy();
        }
        bool Ended() const override { return ending || !coroutine; }

        std::coroutine_handle<> coroutine;
        bool running = true;
        bool ending = false;
    };

    // One wait. A routine that was ended while it ran is destroyed here, where it would begin to wait.
    template <class Awaiter> class Step {
    public:
        template <class Make>
        Step(std::shared_ptr<State> state, Make make) : _state(std::move(state)), _awaiter(make()) {}

        bool await_ready() const { return !_state->ending && _awaiter.await_ready(); }
        bool await_suspend(std::coroutine_handle<> coroutine) {
            if (!_state->ending && !_awaiter.await_suspend(coroutine)) return false;
            const auto state = _state; // copied: this object is destroyed with the coroutine
            state->running = false;
            if (state->ending) state->End();
            return true;
        }
        auto await_resume() {
            _state->running = true;
            return _awaiter.await_resume();
        }

    private:
        std::shared_ptr<State> _state;
        Awaiter _awaiter;
    };

public:
    class promise_type {
    public:
        Routine get_return_object() {
            _state->coroutine = std::coroutine_handle<promise_type>::from_promise(*this);
            return Routine(_state);
        }
        std::suspend_never initial_suspend() const noexcept { return {}; }
        std::suspend_never final_suspend() const noexcept {
            _state->coroutine = nullptr;
            return {};
        }
        void return_void() const {}
        void unhandled_exception() const { LogTaskError("a routine", std::current_exception()); }

        template <class T> auto await_transform(Signal<T>&& signal) const {
            return Step<Signal<T>>(_state, [&] { return Signal<T>(signal.Source()); });
        }
        template <class T> auto await_transform(const Task<T>& task) const {
            using Awaiter = typename Task<T>::ResultAwaiter;
            return Step<Awaiter>(_state, [&] { return Awaiter(task.State()); });
        }

    private:
        std::shared_ptr<State> _state = std::make_shared<State>();
    };

    // Moves the routine into a subscription: they end together.
    operator Subscription() && { return Subscription(std::move(_state)); }

private:
    explicit Routine(std::shared_ptr<State> state) : _state(std::move(state)) {}

    std::shared_ptr<State> _state;
};

} // namespace Kiln
