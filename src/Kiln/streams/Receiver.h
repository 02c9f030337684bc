#pragma once

#include "Kiln/base/Function.h"
#include "Kiln/streams/Subscription.h"

#include <cstdint>
#include <exception>
#include <memory>
#include <vector>

// What all streams have in common, whatever they carry: who subscribes, in which order they hear, and what
// happens when one of them ends or sends again meanwhile. Values pass through as pointers. Only the thin
// handles of Stream.h, Property.h and CombineLatest.h know their types, so that all of this is compiled once.
namespace Kiln::Core {

// Logs the error of a stream whose subscriber has no use for errors.
void LogUnhandledError(const std::exception_ptr& error);

// The receiving end of one subscription. It passes nothing on once it has failed, completed or ended, and
// it drops the subscription to its source then. It may end while one of its own functions runs: those are
// kept until they have returned. What they throw is logged and goes no further.
class Receiver final : public IEnds {
public:
    using NextFunction = Function<void(const void* value)>;

    Receiver(NextFunction next, Function<void(const std::exception_ptr&)> fail, Function<void()> complete);
    // Errors and the completion go on to another one.
    Receiver(NextFunction next, std::shared_ptr<Receiver> out);

    void Next(const void* value);
    void Fail(const std::exception_ptr& error);
    void Complete();
    void End() override;
    bool Ended() const override { return _ended; }

    // The subscription to the source, which may have ended this receiver before it could hand it over.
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
    // Sends values to the receiver until the subscription ends. It may send some before it returns.
    virtual Subscription Subscribe(const Target& receiver) = 0;
};

using Source = std::shared_ptr<ISource>;

// Subscribes to a source. Without one, nothing ever comes.
Subscription Connect(const Source& source, const Target& receiver);
Subscription Connect(const Source& source, Receiver::NextFunction next,
                     Function<void(const std::exception_ptr&)> fail, Function<void()> complete);
// Passes everything on to another receiver.
Subscription PassOn(const Source& source, const Target& out);

// The subscribers of one source, in order of subscription. They may subscribe, end and send again while a
// value is on its way: an ended subscriber gets nothing more, a new one nothing of the values under way.
class Subscribers {
public:
    void Add(const Target& receiver) { _receivers.push_back(receiver); }
    // Forgets a receiver that has ended.
    void Remove(const Receiver& receiver);
    bool Empty() const;

    void Next(const void* value);
    // The same, but a value that a subscriber sends meanwhile makes the rest of this notice old news.
    void NextUnlessNewer(const void* value);
    void Fail(const std::exception_ptr& error);
    void Complete();

private:
    class Sending;

    std::vector<Target> _receivers;
    std::uint64_t _newest = 0;
    int _sending = 0;
    bool _hasEnded = false;
};

} // namespace Kiln::Core
