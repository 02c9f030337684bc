#pragma once

#include "Kiln/base/Error.h"
#include "Kiln/tasks/KeepAlive.h"
#include "Kiln/tasks/Resumption.h"

#include <optional>
#include <variant>
#include <vector>

namespace Kiln {

// The work was cancelled on request.
struct CancelledError : Error {
    CancelledError() : Error("The work was cancelled.") {}
};

template <class T = void> class Task;

// The result of a task, shared by all of its handles.
template <class T> class TaskState {
public:
    // void results are kept as a monostate, so that everything else is written once.
    using Result = std::conditional_t<std::is_void_v<T>, std::monostate, T>;

    ~TaskState();

    bool IsDone() const { return _done; }
    bool HasFailed() const { return _error != nullptr; }
    const std::exception_ptr& Error() {
        _errorSeen = true;
        return _error;
    }
    const Result& Get() {
        if (_error) std::rethrow_exception(Error());
        return *_result;
    }

    void SetResult(Result result) { _result.emplace(std::move(result)); }
    void SetError(std::exception_ptr error) { _error = std::move(error); }
    // Waiting coroutines resume later, never inside the call that completes the task.
    void Finish() {
        _done = true;
        for (const auto& waiter : std::exchange(_waiters, {}))
            Post([waiter] { waiter->Run(); });
    }
    void AddWaiter(std::shared_ptr<Resumption> waiter) { _waiters.push_back(std::move(waiter)); }
    // Keeps the subscription that will bring the result.
    void Keep(Subscription source) { _source = std::move(source); }

private:
    std::optional<Result> _result;
    std::exception_ptr _error;
    std::vector<std::shared_ptr<Resumption>> _waiters;
    Subscription _source;
    bool _done = false;
    bool _errorSeen = false;
};

// Destroys all tasks that are still waiting, when the engine ends.
void DropWaitingTasks();

// Logs the error of a task or routine, unless it was cancelled.
void LogTaskError(std::string_view where, const std::exception_ptr& error);

template <class T> TaskState<T>::~TaskState() {
    if (_error && !_errorSeen) LogTaskError("a task that nobody waited for", _error);
}

namespace Detail {

// Registers the coroutine of a task until it ends.
class TaskPromiseRegistration {
public:
    TaskPromiseRegistration() = default;
    TaskPromiseRegistration(const TaskPromiseRegistration&) = delete;
    TaskPromiseRegistration& operator=(const TaskPromiseRegistration&) = delete;
    ~TaskPromiseRegistration();
    void Register(std::coroutine_handle<> coroutine);

private:
    void* _coroutine = nullptr;
};

template <class T> class TaskPromiseBase {
public:
    TaskPromiseBase() = default;
    // The compiler passes the object whose function the coroutine is, and the function's arguments.
    template <class Object, class... Arguments>
    explicit TaskPromiseBase(Object& object, const Arguments&...) : _keepAlive(KeepAliveOf(object)) {
        static_assert(
            !IsCapturingLambda<std::remove_const_t<Object>>(),
            "A capturing lambda is destroyed before its task resumes: make the task a member function.");
    }

    std::suspend_never initial_suspend() const noexcept { return {}; }
    std::suspend_never final_suspend() const noexcept {
        _state->Finish();
        return {};
    }
    void unhandled_exception() const { _state->SetError(std::current_exception()); }

protected:
    std::shared_ptr<TaskState<T>> _state = std::make_shared<TaskState<T>>();
    TaskPromiseRegistration _registration;

private:
    std::shared_ptr<const void> _keepAlive;
};

} // namespace Detail

// Work that may take longer than a frame, and its result. A function that returns a Task runs at once up to
// its first real wait, and continues in the frame loop. Several coroutines may co_await the same task; if it
// has finished, they don't wait.
template <class T> class [[nodiscard]] Task {
public:
    using Result = T;

    class promise_type;

    explicit Task(std::shared_ptr<TaskState<T>> state) : _state(std::move(state)) {}

    bool IsDone() const { return _state->IsDone(); }
    bool HasFailed() const { return _state->HasFailed(); }
    // The result of a finished task; raises the task's error.
    const typename TaskState<T>::Result& Get() const {
        if (!IsDone()) throw InvalidOperationError("The task is not finished.");
        return _state->Get();
    }
    // The error with which the task has failed. Once read, it is no longer logged: handle it.
    const std::exception_ptr& Error() const { return _state->Error(); }
    const std::shared_ptr<TaskState<T>>& State() const { return _state; }

    // co_await task.Completion() waits for the end, even if the task fails.
    class CompletionAwaiter : public Waiting {
    public:
        explicit CompletionAwaiter(std::shared_ptr<TaskState<T>> state) : _state(std::move(state)) {}
        bool await_ready() const { return _state->IsDone(); }
        bool await_suspend(std::coroutine_handle<> coroutine) {
            _state->AddWaiter(this->_resumption);
            return this->_resumption->WaitFor(coroutine);
        }
        void await_resume() const {}

    protected:
        std::shared_ptr<TaskState<T>> _state;
    };
    CompletionAwaiter Completion() const { return CompletionAwaiter(_state); }

    // co_await task waits for the result and raises the task's error.
    class ResultAwaiter : public CompletionAwaiter {
    public:
        using CompletionAwaiter::CompletionAwaiter;
        T await_resume() const {
            if constexpr (std::is_void_v<T>) {
                this->_state->Get();
            } else {
                return this->_state->Get();
            }
        }
    };
    ResultAwaiter operator co_await() const { return ResultAwaiter(_state); }

private:
    std::shared_ptr<TaskState<T>> _state;
};

template <class T> class Task<T>::promise_type : public Detail::TaskPromiseBase<T> {
public:
    using Detail::TaskPromiseBase<T>::TaskPromiseBase;
    Task get_return_object() {
        this->_registration.Register(std::coroutine_handle<promise_type>::from_promise(*this));
        return Task(this->_state);
    }
    void return_value(T result) const { this->_state->SetResult(std::move(result)); }
};

template <> class Task<void>::promise_type : public Detail::TaskPromiseBase<void> {
public:
    using Detail::TaskPromiseBase<void>::TaskPromiseBase;
    Task get_return_object() {
        _registration.Register(std::coroutine_handle<promise_type>::from_promise(*this));
        return Task(_state);
    }
    void return_void() const { _state->SetResult({}); }
};

// The writing end of a task, like std::promise for a future. Works once.
template <class T = void> class TaskSource {
public:
    TaskSource() : TaskSource(std::make_shared<TaskState<T>>()) {}
    explicit TaskSource(std::shared_ptr<TaskState<T>> state) : _state(std::move(state)) {}

    Kiln::Task<T> Task() const { return Kiln::Task<T>(_state); }
    // Set and Fail return false if the task has already ended.
    bool Set(typename TaskState<T>::Result result = {}) const {
        if (_state->IsDone()) return false;
        _state->SetResult(std::move(result));
        _state->Finish();
        return true;
    }
    bool Fail(std::exception_ptr error) const {
        if (_state->IsDone()) return false;
        _state->SetError(std::move(error));
        _state->Finish();
        return true;
    }

private:
    std::shared_ptr<TaskState<T>> _state;
};

template <class T> Task<T> Finished(T result) {
    const TaskSource<T> source;
    source.Set(std::move(result));
    return source.Task();
}
Task<> Finished();

// Runs the function with the task when it has finished: at once if it has already.
template <class T> void WhenDone(const Task<T>& task, std::function<void(const Task<T>&)> action);

// Lets a task run by itself. Its error is logged with this text, unless the task was cancelled.
template <class T> void Forget(const Task<T>& task, std::string where) {
    WhenDone<T>(task, [where = std::move(where)](const Task<T>& done) {
        if (done.HasFailed()) LogTaskError(where, done.Error());
    });
}

// The stream's first value; a stream that completes without one fails the task.
template <class T> Task<T> FirstOf(const Stream<T>& stream);
// The task's result, or its error, as a stream. Each subscriber gets it.
template <class T> auto ToStream(const Task<T>& task) -> Stream<typename TaskState<T>::Result>;

// Lets the work check whether a CancelSource has cancelled it.
class CancelToken {
public:
    // A token that is never cancelled.
    CancelToken() = default;
    explicit CancelToken(ReadOnlyProperty<bool> cancelled) : _cancelled(std::move(cancelled)) {}

    bool IsCancelled() const { return _cancelled.Value(); }
    void Check() const {
        if (IsCancelled()) throw CancelledError();
    }
    // Runs the function when the work is cancelled: at once if it is already.
    Subscription OnCancel(std::function<void()> action) const {
        return _cancelled.First([](bool cancelled) { return cancelled; })
            .Subscribe([action = std::move(action)](bool) { action(); });
    }

private:
    ReadOnlyProperty<bool> _cancelled;
};

class CancelSource {
public:
    CancelToken Token() const { return CancelToken(_cancelled); }
    void Cancel() { _cancelled.Set(true); }

private:
    Property<bool> _cancelled;
};

// The task's result, or a CancelledError or TimeoutError if that comes first. The task itself continues.
template <class T> Task<T> OrCancelled(const Task<T>& task, const CancelToken& token);
template <class T>
Task<T> OrTimeout(const Task<T>& task, double seconds, IScheduler& scheduler = MainThreadUnscaled());

// Finishes when all tasks have; fails with the first error in the list.
template <class T> Task<> AllOf(std::vector<Task<T>> tasks);

// Lets one task in at a time, in order of arrival: const auto pass = co_await gate.Enter();
class Gate {
    struct State {
        std::vector<TaskSource<std::shared_ptr<void>>> waiting;
        bool taken = false;
    };

public:
    using Pass = std::shared_ptr<void>;
    Task<Pass> Enter() const;

private:
    static Pass MakePass(std::shared_ptr<State> state);

    std::shared_ptr<State> _state = std::make_shared<State>();
};

} // namespace Kiln

#include "Kiln/tasks/TaskFunctions.h" // IWYU pragma: export
