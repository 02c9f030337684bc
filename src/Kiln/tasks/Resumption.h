#pragma once

#include "Kiln/streams/Scheduler.h"
#include "Kiln/streams/Stream.h"
#include "Kiln/tasks/Post.h" // IWYU pragma: export

#include <coroutine>
#include <memory>

namespace Kiln {

// Resumes a waiting coroutine once, unless the coroutine has been destroyed meanwhile.
class Resumption {
public:
    void Run() {
        _called = true;
        if (const auto coroutine = std::exchange(_coroutine, nullptr)) coroutine.resume();
    }
    // Sets the coroutine that waits. Returns false if Run has been called already.
    bool WaitFor(std::coroutine_handle<> coroutine) {
        if (!_called) _coroutine = coroutine;
        return !_called;
    }
    void Forget() { _coroutine = nullptr; }

private:
    std::coroutine_handle<> _coroutine;
    bool _called = false;
};

// Base of everything that a coroutine can wait for. It lives in the coroutine during the wait.
class Waiting {
public:
    Waiting() = default;
    Waiting(const Waiting&) = delete;
    Waiting& operator=(const Waiting&) = delete;
    ~Waiting() { _resumption->Forget(); }

protected:
    std::shared_ptr<Resumption> _resumption = std::make_shared<Resumption>();
};

// co_await Signal(stream) waits for the stream's first value or its end, and resumes inside the call that
// sends it.
template <class T> class Signal : public Waiting {
public:
    explicit Signal(Stream<T> stream) : _stream(std::move(stream)) {}

    bool await_ready() const { return false; }
    bool await_suspend(std::coroutine_handle<> coroutine) {
        const auto goOn = [resumption = _resumption] { resumption->Run(); };
        _subscription = _stream.Subscribe([goOn](const T&) { goOn(); },
                                          [goOn](const std::exception_ptr&) { goOn(); }, goOn);
        return _resumption->WaitFor(coroutine);
    }
    void await_resume() const {}
    const Stream<T>& Source() const { return _stream; }

private:
    Stream<T> _stream;
    Subscription _subscription;
};

// co_await Frames(2), co_await Seconds(0.5): both count game time, which stops while the game is paused.
inline Signal<std::int64_t> Frames(int frames) { return Signal<std::int64_t>(AfterFrames(frames)); }
inline Signal<std::int64_t> Seconds(double seconds, IScheduler& scheduler = MainThread()) {
    return Signal<std::int64_t>(Timer(seconds, scheduler));
}

} // namespace Kiln
