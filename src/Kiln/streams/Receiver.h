#pragma once

#include "Kiln/base/Function.h"
#include "Kiln/streams/Subscription.h"

#include <cstdint>
#include <exception>
#include <memory>
#include <vector>

// The untyped core of all streams: the subscribers, the order in which they are called, and what happens when
// one of them ends or sends again meanwhile. Values are passed as void pointers. Only the thin handles of
// Stream.h, Property.h and CombineLatest.h know their types, so that all of this is compiled once.
namespace Kiln::Core {

// Logs an error that no subscriber handles.
void LogUnhandledError(const std::exception_ptr& error);

// The receiving end of one subscription. Once it has failed, completed or ended, it passes nothing on and has
// ended its subscription to the source. It may end while one of its own functions runs: they are kept until
// that one has returned. What they throw is logged and goes no further.
class Receiver final : public IEnds {
public:
    using NextFunction = Function<void(const void* value)>;

    Receiver(NextFunction next, Function<void(const std::exception_ptr&)> fail, Function<void()> complete);
    // Passes errors and the completion on to another receiver.
    Receiver(NextFunction next, std::shared_ptr<Receiver> out);

    void Next(const void* value);
    void Fail(const std::exception_ptr& error);
    void Complete();
    void End() override;
    bool Ended() const override { return _ended; }

    // Keeps the subscription to the source. If the receiver ended while subscribing, ends it at once.
    void Keep(Subscription source);

private:
    class Call;

    void Release();

    NextFunction _next;
    Function<void(const std::exception_ptr&)> _fail;
    Function<void()> _complete;
    std::shared_ptr<Receiver> _out;
    Subscription _source;
    int _calls = 0;
    bool _ended = false;
};

using Target = std::shared_ptr<Receiver>;

// Where a stream's values come from.
class ISource {
public:
    virtual ~ISource() = default;
    // Sends values to the receiver until the subscription ends. The first may come before this returns.
    virtual Subscription Subscribe(const Target& receiver) = 0;
};

using Source = std::shared_ptr<ISource>;

// Subscribes to a source. A null source never sends anything.
Subscription Connect(const Source& source, const Target& receiver);
Subscription Connect(const Source& source, Receiver::NextFunction next,
                     Function<void(const std::exception_ptr&)> fail, Function<void()> complete);
// Passes everything on to another receiver.
Subscription PassOn(const Source& source, const Target& out);

// The subscribers of one source, in order of subscription. They may subscribe, end and send again while a
// value is being sent: an ended subscriber gets nothing more, and a new one doesn't get that value.
class Subscribers {
public:
    void Add(const Target& receiver) { _receivers.push_back(receiver); }
    // Forgets a receiver that has ended.
    void Remove(const Receiver& receiver);
    bool Empty() const;

    void Next(const void* value);
    // The same, but if a subscriber sends a newer value meanwhile, the remaining subscribers don't get the
    // older one.
    void NextUnlessNewer(const void* value);
    void Fail(const std::exception_ptr& error);
    void Complete();

private:
    class Sending;

    std::vector<Target> _receivers;
    std::uint64_t _newest = 0;
    int _sending = 0;
    bool _someHaveEnded = false;
};

} // namespace Kiln::Core
