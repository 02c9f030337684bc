#pragma once

#include "Kiln/streams/Receiver.h"

namespace Kiln::Core {

// A value that outlives the call that sends it.
using Boxed = std::shared_ptr<const void>;

// What every property has: subscribers that get the value there is, and perhaps a stream that it follows.
// The value itself belongs to PropertyState, which knows its type.
class PropertyCore : public ISource, public std::enable_shared_from_this<PropertyCore> {
public:
    bool HasValue() const { return _hasValue; }
    // Nothing is taken or sent any more.
    void Complete();
    Subscription Subscribe(const Target& receiver) override;
    // Takes its values from a source from now on.
    void Follow(const Source& source);

protected:
    explicit PropertyCore(bool hasValue) : _hasValue(hasValue) {}

    // Sends the present value.
    virtual void SendTo(Receiver& receiver) const = 0;
    // Takes a value as if it were set.
    virtual void Take(const void* value) = 0;

    bool Ended() const { return _ended; }
    // Tells everyone of the value, which the property has already.
    void Tell(const void* value);

private:
    void Fail(const std::exception_ptr& error);

    bool _hasValue;
    bool _ended = false;
    Subscribers _subscribers;
    Subscription _upstream;
};

// Sends what is published to those who are there.
class SubjectCore final : public ISource, public std::enable_shared_from_this<SubjectCore> {
public:
    Subscription Subscribe(const Target& receiver) override;
    void Publish(const void* value);
    // Without an error it is the completion.
    void End(const std::exception_ptr& error);
    bool HasSubscribers() const { return !_subscribers.Empty(); }

private:
    Subscribers _subscribers;
    std::exception_ptr _error;
    bool _ended = false;
};

// A result that comes once, kept for those who come later.
class OneShotCore final : public ISource {
public:
    Subscription Subscribe(const Target& receiver) override;
    void Set(const Boxed& value);
    void Fail(const std::exception_ptr& error);
    bool IsSet() const { return _result != nullptr; }

private:
    const std::shared_ptr<SubjectCore> _arrival = std::make_shared<SubjectCore>();
    Boxed _result;
    bool _failed = false;
};

} // namespace Kiln::Core
