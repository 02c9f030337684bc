/*
 * Runs functions when tasks end, and links tasks with streams, cancelling and time limits. Most of
 * it rests on one coroutine that waits for a task and then hands the outcome to a TaskSource.
 * Where two outcomes compete for a source, the first counts, because Set and Fail change nothing
 * once its task is done.
 */
#pragma once

#include "Kiln/tasks/Task.h"

namespace Kiln {

namespace Detail {

// Waits for a task, then calls the function with it. Most functions below share this coroutine.
template <class T> Task<> Watch(Task<T> task, std::function<void(const Task<T>&)> action) {
    // Completion doesn't raise the task's error, so the function runs for failed tasks too.
    co_await task.Completion();
    action(task);
}

// Passes a finished task's outcome on to a source.
template <class T> void PassOn(const Task<T>& task, const TaskSource<T>& to) {
    // Error() marks the error as seen, so the first task no longer logs it.
    task.HasFailed() ? to.Fail(task.Error()) : to.Set(task.Get());
}

} // namespace Detail

template <class T> void WhenDone(const Task<T>& task, std::function<void(const Task<T>&)> action) {
    (void)Detail::Watch<T>(task, std::move(action));
}

template <class T> Task<T> FirstOf(const Stream<T>& stream) {
    const TaskSource<T> source;
    const auto task = source.Task();
    // Weak, because the task keeps the subscription, which ends with the last handle to the task.
    const auto finish = [weak = std::weak_ptr(task.State())](auto outcome) {
        if (const auto state = weak.lock()) outcome(TaskSource<T>(state));
    };
    task.State()->Keep(stream.First().Subscribe(
        [finish](const T& value) { finish([&](const TaskSource<T>& to) { to.Set(value); }); },
        [finish](const std::exception_ptr& error) {
            finish([&](const TaskSource<T>& to) { to.Fail(error); });
        },
        [finish] {
            // A completion that follows a value changes nothing, because Fail finds the task done.
            finish([](const TaskSource<T>& to) {
                to.Fail(std::make_exception_ptr(InvalidOperationError("The stream ended without a value.")));
            });
        }));
    return task;
}

template <class T> auto ToStream(const Task<T>& task) -> Stream<typename TaskState<T>::Result> {
    using Result = typename TaskState<T>::Result;
    return Stream<Result>::Create([task](const Observer<Result>& out) {
        WhenDone<T>(task, [out](const Task<T>& done) {
            if (done.HasFailed()) return out.Fail(done.Error());
            out.Next(done.Get());
            out.Complete();
        });
        return Subscription();
    });
}

template <class T> Task<T> OrCancelled(const Task<T>& task, const CancelToken& token) {
    const TaskSource<T> source;
    // If the token is already cancelled, the source fails here, so even a finished task gives a
    // CancelledError.
    const auto cancel = std::make_shared<Subscription>(
        token.OnCancel([source] { source.Fail(std::make_exception_ptr(CancelledError())); }));
    WhenDone<T>(task, [source, cancel](const Task<T>& done) {
        cancel->End();
        Detail::PassOn(done, source);
    });
    return source.Task();
}

template <class T> Task<T> OrTimeout(const Task<T>& task, double seconds, IScheduler& scheduler) {
    const TaskSource<T> source;
    // With 2 seconds, a task that ends after 1 stops the timer and passes its result on. One that
    // ends after 3 finds the source already failed.
    const auto timer = std::make_shared<Subscription>(scheduler.After(seconds, [source] {
        source.Fail(std::make_exception_ptr(TimeoutError("The work took too long.")));
    }));
    WhenDone<T>(task, [source, timer](const Task<T>& done) {
        timer->End();
        Detail::PassOn(done, source);
    });
    return source.Task();
}

template <class T> Task<> AllOf(std::vector<Task<T>> tasks) {
    for (const auto& task : tasks)
        co_await task.Completion();
    // The place in the list decides, not the time: if both fail, the first task's error is raised
    // even if the second failed earlier.
    for (const auto& task : tasks)
        task.Get();
}

} // namespace Kiln
