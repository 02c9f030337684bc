/*
 * Delivers values, errors and completions from properties, subjects and one-shot results to their
 * subscribers. Subscribers run inside these calls and may send again, subscribe or drop handles.
 * So the state changes before anything is sent, and local shared pointers keep alive what is still
 * in use.
 */
#include "Kiln/streams/Sources.h"

#include <utility>

namespace Kiln::Core {

namespace {

// A receiver's place among the subscribers of a source. It keeps the source alive, because a derived property
// may have no other handle than its subscribers.
class Place final : public IEnds {
public:
    Place(std::shared_ptr<ISource> owner, Subscribers& subscribers, Target receiver)
        : _owner(std::move(owner)), _subscribers(subscribers), _receiver(std::move(receiver)) {}

    void End() override {
        // The list belongs to the owner, so the owner must live until Remove has returned. A
        // second End finds no owner and does nothing.
        const auto owner = std::exchange(_owner, nullptr);
        if (owner) _subscribers.Remove(*std::exchange(_receiver, nullptr));
    }
    bool Ended() const override { return !_owner; }

private:
    std::shared_ptr<ISource> _owner;
    Subscribers& _subscribers;
    Target _receiver;
};

} // namespace

void PropertyCore::Complete() {
    if (std::exchange(_ended, true)) return;
    const auto self = shared_from_this();
    _upstream.End();
    _subscribers.Complete();
}

Subscription PropertyCore::Subscribe(const Target& receiver) {
    if (_ended) {
        receiver->Complete();
        return {};
    }
    // Added before the present value is sent, so that it also gets a value that it sets while
    // handling that one.
    _subscribers.Add(receiver);
    Subscription subscription(std::make_shared<Place>(shared_from_this(), _subscribers, receiver));
    if (_hasValue) SendTo(*receiver);
    return subscription;
}

void PropertyCore::Follow(const Source& source) {
    const auto self = shared_from_this(); // handling the first value may free the last handle
    // The property owns this subscription, so a shared pointer in these functions would keep it
    // alive for good. The source's completion is ignored: the property keeps its last value and
    // can still be set.
    _upstream = Connect(source, std::make_shared<Receiver>(
                                    [this](const void* value) { Take(value); },
                                    [this](const std::exception_ptr& error) { Fail(error); }, nullptr));
}

void PropertyCore::Tell(const void* value) {
    const auto self = shared_from_this(); // a subscriber may drop the last handle
    _hasValue = true;
    // If the first of two subscribers sets 2 while handling 1, the nested call sends 2 to both,
    // and the second never gets 1.
    _subscribers.NextUnlessNewer(value);
}

// Ends the present subscribers but not the property, which still accepts values and new
// subscribers.
void PropertyCore::Fail(const std::exception_ptr& error) {
    const auto self = shared_from_this();
    if (_subscribers.Empty()) LogUnhandledError(error);
    _subscribers.Fail(error);
}

Subscription SubjectCore::Subscribe(const Target& receiver) {
    if (_ended) {
        _error ? receiver->Fail(_error) : receiver->Complete();
        return {};
    }
    _subscribers.Add(receiver);
    // Unlike a property's, this subscription doesn't keep the source alive: without the subject
    // there is no list to leave.
    return Subscription([weak = weak_from_this(), receiver] {
        if (const auto self = weak.lock()) self->_subscribers.Remove(*receiver);
    });
}

void SubjectCore::Publish(const void* value) {
    if (_ended) return;
    const auto self = shared_from_this();
    _subscribers.Next(value);
}

void SubjectCore::End(const std::exception_ptr& error) {
    if (std::exchange(_ended, true)) return;
    _error = error;
    const auto self = shared_from_this();
    error ? _subscribers.Fail(error) : _subscribers.Complete();
}

Subscription OneShotCore::Subscribe(const Target& receiver) {
    if (!_result) return _arrival->Subscribe(receiver);
    const auto result = _result; // a subscriber may drop the last handle
    receiver->Next(result.get());
    receiver->Complete();
    return {};
}

void OneShotCore::Set(const Boxed& value) {
    if (_result || _failed) return;
    const auto arrival = _arrival; // a subscriber may drop the last handle
    // Stored before it is published: somebody who subscribes meanwhile gets it from Subscribe, as
    // the sending under way leaves out newcomers.
    _result = value;
    arrival->Publish(value.get());
    arrival->End(nullptr);
}

void OneShotCore::Fail(const std::exception_ptr& error) {
    const auto arrival = _arrival;
    _failed = true;
    arrival->End(error);
}

} // namespace Kiln::Core
