#include "Kiln/streams/Receiver.h"

#include "Kiln/base/Log.h"
#include "Kiln/streams/ErrorPlaces.h"

#include <algorithm>

namespace Kiln::Core {

namespace {

template <class F, class... Arguments> void RunLogged(const F& function, const Arguments&... arguments) {
    try {
        function(arguments...);
    } catch (...) {
        LogError("a subscriber, " + PlaceOf(function.Type()), std::current_exception());
    }
}

void LogUnhandled(const std::exception_ptr& error, const std::string& subscriber) {
    std::string where = "a stream whose errors nobody handles";
    if (const auto* thrower = ThrowerOf(error)) where += ", thrown by " + PlaceOf(*thrower);
    if (!subscriber.empty()) where += ", subscribed by " + subscriber;
    LogError(where, error);
}

} // namespace

void LogUnhandledError(const std::exception_ptr& error) { LogUnhandled(error, ""); }

// Counts the running calls. After the last one, releases the functions of a receiver that has ended.
class Receiver::Call {
public:
    explicit Call(Receiver& receiver) : _receiver(receiver) { ++receiver._calls; }
    ~Call() {
        if (--_receiver._calls == 0 && _receiver._ended) _receiver.Release();
    }

private:
    Receiver& _receiver;
};

Receiver::Receiver(NextFunction next, Function<void(const std::exception_ptr&)> fail,
                   Function<void()> complete)
    : _next(std::move(next)), _fail(std::move(fail)), _complete(std::move(complete)) {}

Receiver::Receiver(NextFunction next, std::shared_ptr<Receiver> out)
    : _next(std::move(next)), _out(std::move(out)) {}

void Receiver::Next(const void* value) {
    if (_ended) return;
    const Call call(*this);
    RunLogged(_next, value);
}

void Receiver::Fail(const std::exception_ptr& error) {
    if (_ended) return;
    const Call call(*this);
    End();
    if (_out) return _out->Fail(error);
    _fail ? RunLogged(_fail, error) : LogUnhandled(error, PlaceOf(_next.Type()));
}

void Receiver::Complete() {
    if (_ended) return;
    const Call call(*this);
    End();
    if (_out) return _out->Complete();
    if (_complete) RunLogged(_complete);
}

void Receiver::End() {
    if (std::exchange(_ended, true)) return;
    _source.End();
    if (_calls == 0) Release();
}

void Receiver::Keep(Subscription source) {
    if (!_ended) _source = std::move(source);
}

void Receiver::Release() {
    // Moved out first, because destroying the functions may lead to another call of this receiver.
    const auto next = std::move(_next);
    const auto fail = std::move(_fail);
    const auto complete = std::move(_complete);
    const auto out = std::move(_out);
}

Subscription Connect(const Source& source, const Target& receiver) {
    if (!source) return {};
    const auto kept = source;            // handling a value sent at once may free the last handle
    Subscription subscription(receiver); // ends the receiver if the source throws
    receiver->Keep(kept->Subscribe(receiver));
    return subscription;
}

Subscription Connect(const Source& source, Receiver::NextFunction next,
                     Function<void(const std::exception_ptr&)> fail, Function<void()> complete) {
    return Connect(source, std::make_shared<Receiver>(std::move(next), std::move(fail), std::move(complete)));
}

Subscription PassOn(const Source& source, const Target& out) {
    return Connect(source, std::make_shared<Receiver>([out](const void* value) { out->Next(value); }, out));
}

// Keeps all receivers at their positions while something is being sent.
class Subscribers::Sending {
public:
    explicit Sending(Subscribers& list) : _list(list), _count(list._receivers.size()) { ++list._sending; }
    ~Sending() {
        if (--_list._sending > 0 || !_list._someHaveEnded) return;
        _list._someHaveEnded = false;
        // Frees the ended receivers only after the list is complete again, because their destructors may use
        // it.
        const auto before = _list._receivers;
        std::erase_if(_list._receivers, [](const Target& each) { return each->Ended(); });
    }

    // The number of receivers when the sending began.
    std::size_t Count() const { return _count; }

private:
    Subscribers& _list;
    std::size_t _count;
};

void Subscribers::Remove(const Receiver& receiver) {
    if (_sending > 0) {
        _someHaveEnded =
            true; // removed later: the others must keep their positions, and this one may be running
        return;
    }
    const auto found = std::ranges::find(_receivers, &receiver, &Target::get);
    if (found != _receivers.end()) _receivers.erase(found);
}

bool Subscribers::Empty() const {
    return std::ranges::all_of(_receivers, [](const Target& each) { return each->Ended(); });
}

void Subscribers::Next(const void* value) {
    const Sending sending(*this);
    for (std::size_t i = 0; i < sending.Count(); ++i)
        _receivers[i]->Next(value);
}

void Subscribers::NextUnlessNewer(const void* value) {
    const Sending sending(*this);
    const auto number = ++_newest;
    for (std::size_t i = 0; i < sending.Count() && _newest == number; ++i)
        _receivers[i]->Next(value);
}

void Subscribers::Fail(const std::exception_ptr& error) {
    const Sending sending(*this);
    for (std::size_t i = 0; i < sending.Count(); ++i)
        _receivers[i]->Fail(error);
}

void Subscribers::Complete() {
    const Sending sending(*this);
    for (std::size_t i = 0; i < sending.Count(); ++i)
        _receivers[i]->Complete();
}

} // namespace Kiln::Core
