#pragma once

#include "Kiln/streams/Subscription.h"

#include <exception>
#include <functional>
#include <memory>
#include <optional>
#include <utility>

namespace Kiln {

// Logs the error of a stream whose subscriber has no use for errors.
void LogUnhandledStreamError(const std::exception_ptr& error);

// The receiving end of one subscription. It passes nothing on once it has failed, completed or ended, and
// it drops the subscription to its source then. It may end while one of its own functions runs: those are
// kept until they have returned.
template <class T> class Receiver final : public IEnds {
public:
    Receiver(std::function<void(const T&)> next, std::function<void(const std::exception_ptr&)> fail,
             std::function<void()> complete)
        : _next(std::move(next)), _fail(std::move(fail)), _complete(std::move(complete)) {}

    void Next(const T& value) {
        if (_ended) return;
        const Call call(*this);
        _next(value);
    }

    void Fail(const std::exception_ptr& error) {
        if (_ended) return;
        const Call call(*this);
        End();
        _fail ? _fail(error) : LogUnhandledStreamError(error);
    }

    void Complete() {
        if (_ended) return;
        const Call call(*this);
        End();
        if (_complete) _complete();
    }

    void End() override {
        if (std::exchange(_ended, true)) return;
        _source.End();
        if (_calls == 0) Release();
    }

    bool Ended() const override { return _ended; }

    // The subscription to the source, which may have ended this receiver before it could hand it over.
    void Keep(Subscription source) {
        if (!_ended) _source = std::move(source);
    }

private:
    // Counts the calls under way, and releases the functions after the last one of an ended receiver.
    class Call {
    public:
        explicit Call(Receiver& receiver) : _receiver(receiver) { ++receiver._calls; }
        ~Call() {
            if (--_receiver._calls == 0 && _receiver._ended) _receiver.Release();
        }

    private:
        Receiver& _receiver;
    };

    void Release() {
        // Moved out first: what they hold may lead back here when it is freed.
        const auto next = std::exchange(_next, nullptr);
        const auto fail = std::exchange(_fail, nullptr);
        const auto complete = std::exchange(_complete, nullptr);
    }

    std::function<void(const T&)> _next;
    std::function<void(const std::exception_ptr&)> _fail;
    std::function<void()> _complete;
    Subscription _source;
    int _calls = 0;
    bool _ended = false;
};

// What a source sends its values to: a handle to the receiver, cheap to copy into functions.
template <class T> class Observer {
public:
    explicit Observer(std::shared_ptr<Receiver<T>> receiver) : _receiver(std::move(receiver)) {}

    void Next(const T& value) const { _receiver->Next(value); }
    void Fail(const std::exception_ptr& error) const { _receiver->Fail(error); }
    void Complete() const { _receiver->Complete(); }
    bool Ended() const { return _receiver->Ended(); }

    // Sends what the function makes; an error in making it is the stream's error. An error that a
    // subscriber raises while it receives the value is not: it goes to whoever set the value off.
    template <class Make> void Try(Make make) const {
        std::optional<T> value;
        try {
            value.emplace(make());
        } catch (...) {
            Fail(std::current_exception());
            return;
        }
        Next(*value);
    }

    bool Is(const Observer& other) const { return _receiver == other._receiver; }
    Receiver<T>& Target() const { return *_receiver; }

private:
    std::shared_ptr<Receiver<T>> _receiver;
};

} // namespace Kiln
