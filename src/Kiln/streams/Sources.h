#pragma once

#include "Kiln/streams/Receiver.h"

namespace Kiln::Core {

// A value that outlives the call that sends it.
using Boxed = std::shared_ptr<const void>;

// The untyped part of a property: its subscribers, and the stream that it may follow. PropertyState has the
// value itself, because it knows the type.
class PropertyCore : public ISource, public std::enable_shared_from_this<PropertyCore> {
public:
    bool HasValue() const { return _hasValue; }
    // Completes the property. After that, it ignores new values.
    void Complete();
    Subscription Subscribe(const Target& receiver) override;
    // Takes its values from a source from now on.
    void Follow(const Source& source);

protected:
    explicit PropertyCore(bool hasValue) : _hasValue(hasValue) {}

    // Sends the present value.
    virtual void SendTo(Receiver& receiver) const = 0;
    // Sets the value to one that the followed source has sent.
    virtual void Take(const void* value) = 0;

    bool Ended() const { return _ended; }
    // Notifies the subscribers of the value, which the property has already stored.
    void Tell(const void* value);

private:
    void Fail(const std::exception_ptr& error);

    bool _hasValue;
    bool _ended = false;
    Subscribers _subscribers;
    Subscription _upstream;
};

// The untyped part of a Subject, which sends published values to its current subscribers.
class SubjectCore final : public ISource, public std::enable_shared_from_this<SubjectCore> {
public:
    Subscription Subscribe(const Target& receiver) override;
    void Publish(const void* value);
    // Fails with the error, or completes if it is null.
    void End(const std::exception_ptr& error);
    bool HasSubscribers() const { return !_subscribers.Empty(); }

private:
    Subscribers _subscribers;
    std::exception_ptr _error;
    bool _ended = false;
};

// A result that comes once, kept for later subscribers.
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
