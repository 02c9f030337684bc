#pragma once

#include "Kiln/streams/Broadcast.h"
#include "Kiln/streams/Stream.h"

namespace Kiln {

// The state that all handles of one property share.
template <class T>
class PropertySource final : public ISource<T>, public std::enable_shared_from_this<PropertySource<T>> {
public:
    PropertySource() = default;
    explicit PropertySource(T value) : _value(std::move(value)), _hasValue(true) {}

    const T& Value() const { return _value; }
    bool HasValue() const { return _hasValue; }

    void Set(const T& value) {
        if constexpr (std::equality_comparable<T>) {
            if (_hasValue && _value == value) return;
        }
        SetAndNotify(value);
    }

    void SetAndNotify(T value) {
        if (_ended) return;
        const auto self = this->shared_from_this(); // a subscriber may drop the last handle
        _value = value;
        _hasValue = true;
        // A subscriber that sets the property again sends the newer value to everyone first: the rest of
        // this notice is old news then.
        const auto number = ++_newest;
        _subscribers.Send([&](Receiver<T>& receiver) { receiver.Next(value); },
                          [&] { return _newest == number; });
    }

    void Complete() {
        if (std::exchange(_ended, true)) return;
        const auto self = this->shared_from_this();
        _upstream.End();
        _subscribers.Send([](Receiver<T>& receiver) { receiver.Complete(); });
    }

    Subscription Subscribe(Observer<T> observer) override {
        if (_ended) {
            observer.Complete();
            return {};
        }
        _subscribers.Add(observer);
        // Keeps this alive: a derived property may have no other handle than its subscribers.
        Subscription subscription(
            [self = this->shared_from_this(), observer] { self->_subscribers.Remove(observer); });
        if (_hasValue) {
            const T value = _value;
            observer.Next(value);
        }
        return subscription;
    }

    // Takes its values from a stream from now on.
    void Follow(const Stream<T>& stream) {
        const auto self = this->shared_from_this(); // the first value may drop the last handle
        _upstream = stream.Subscribe([this](const T& value) { Set(value); },
                                     [this](const std::exception_ptr& error) { Fail(error); });
    }

private:
    void Fail(const std::exception_ptr& error) {
        const auto self = this->shared_from_this();
        if (_subscribers.Empty()) LogUnhandledStreamError(error);
        _subscribers.Send([&](Receiver<T>& receiver) { receiver.Fail(error); });
    }

    T _value{};
    bool _hasValue = false;
    bool _ended = false;
    std::uint64_t _newest = 0;
    Broadcast<T> _subscribers;
    Subscription _upstream;
};

// A value that can be watched: a subscriber gets the current value at once and then every change. Like all
// streams it is a handle: copies show the same value.
template <class T> class ReadOnlyProperty : public Stream<T> {
public:
    // Shows nothing, and never will. Members are set up from a Property or by Stream::ToProperty.
    ReadOnlyProperty() : ReadOnlyProperty(std::make_shared<PropertySource<T>>()) {}
    explicit ReadOnlyProperty(std::shared_ptr<PropertySource<T>> source) : Stream<T>(std::move(source)) {}

    // The current value; the type's default while there is none.
    const T& Value() const { return State().Value(); }
    bool HasValue() const { return State().HasValue(); }

protected:
    PropertySource<T>& State() const { return static_cast<PropertySource<T>&>(*this->_source); }
};

// A value that can be set and watched. Setting the same value again changes nothing and tells nobody.
template <class T> class Property : public ReadOnlyProperty<T> {
public:
    Property() : Property(T()) {}
    Property(T value) : ReadOnlyProperty<T>(std::make_shared<PropertySource<T>>(std::move(value))) {}

    // A property without a value yet: subscribers get nothing until it is set.
    static Property Unset() { return Property(std::make_shared<PropertySource<T>>()); }

    // Sets the value. The subscribers have run when this returns.
    void Set(const T& value) const { this->State().Set(value); }
    // Sets the value and tells the subscribers even when it is the same.
    void SetAndNotify(const T& value) const { this->State().SetAndNotify(value); }
    // Completes it: nothing is taken or sent any more.
    void Complete() const { this->State().Complete(); }

private:
    explicit Property(std::shared_ptr<PropertySource<T>> source) : ReadOnlyProperty<T>(std::move(source)) {}
};

// A read-only property that exists before its source does: views may bind to it at any time, and its owner
// gives it the stream to follow during set-up.
template <class T> class Derived : public ReadOnlyProperty<T> {
public:
    Derived() = default;
    void Follow(const Stream<T>& stream) { this->State().Follow(stream); }
};

// Things that happen. Subscribers get each value published after they came; one published by a subscriber
// reaches everyone before the one under way goes on.
template <class T> class Subject : public Stream<T> {
    class Source final : public ISource<T>, public std::enable_shared_from_this<Source> {
    public:
        Subscription Subscribe(Observer<T> observer) override {
            if (_ended) {
                _error ? observer.Fail(_error) : observer.Complete();
                return {};
            }
            _subscribers.Add(observer);
            return Subscription([weak = this->weak_from_this(), observer] {
                if (const auto self = weak.lock()) self->_subscribers.Remove(observer);
            });
        }

        void Publish(const T& value) {
            if (_ended) return;
            const auto self = this->shared_from_this();
            _subscribers.Send([&](Receiver<T>& receiver) { receiver.Next(value); });
        }

        void End(const std::exception_ptr& error) {
            if (std::exchange(_ended, true)) return;
            _error = error;
            const auto self = this->shared_from_this();
            _subscribers.Send(
                [&](Receiver<T>& receiver) { error ? receiver.Fail(error) : receiver.Complete(); });
        }

        bool HasSubscribers() const { return !_subscribers.Empty(); }

    private:
        Broadcast<T> _subscribers;
        std::exception_ptr _error;
        bool _ended = false;
    };

public:
    Subject() : Stream<T>(std::make_shared<Source>()) {}

    void Publish(const T& value) const { State().Publish(value); }
    void Complete() const { State().End(nullptr); }
    void Fail(const std::exception_ptr& error) const { State().End(error); }
    bool HasSubscribers() const { return State().HasSubscribers(); }

private:
    Source& State() const { return static_cast<Source&>(*this->_source); }
};

// A result that comes once. Whoever subscribes later gets it at once; then the stream completes.
template <class T> class OneShot : public Stream<T> {
public:
    OneShot() : OneShot(Subject<T>(), Property<std::optional<T>>()) {}

    void Set(const T& value) const {
        if (_result.Value()) return;
        const auto arrival = _arrival; // whoever gets the result may be done with its owner
        _result.Set(value);
        arrival.Publish(value);
        arrival.Complete();
    }
    void Fail(const std::exception_ptr& error) const {
        const auto arrival = _arrival;
        _result.Complete(); // takes nothing any more
        arrival.Fail(error);
    }
    bool IsSet() const { return _result.Value().has_value(); }

private:
    OneShot(Subject<T> arrival, Property<std::optional<T>> result)
        : Stream<T>(Defer([arrival, result]() -> Stream<T> {
              if (result.Value()) return Just(*result.Value());
              return arrival;
          })),
          _arrival(arrival), _result(result) {}

    Subject<T> _arrival;
    Property<std::optional<T>> _result;
};

template <class T> ReadOnlyProperty<T> Stream<T>::ToProperty() const {
    const auto property = std::make_shared<PropertySource<T>>();
    property->Follow(*this);
    return ReadOnlyProperty<T>(property);
}

template <class T> ReadOnlyProperty<T> Stream<T>::ToProperty(T initial) const {
    const auto property = std::make_shared<PropertySource<T>>(std::move(initial));
    property->Follow(*this);
    return ReadOnlyProperty<T>(property);
}

template <class T> Stream<T> Stream<T>::Share() const {
    // One subscription to the source, and those who share it.
    struct Round {
        Subject<T> subject;
        Subscription source;
        int subscribers = 0;
        bool isOver = false; // whoever comes now begins the next round
    };
    const auto current = std::make_shared<std::shared_ptr<Round>>();
    return Create([source = *this, current](const Observer<T>& out) {
        const bool first = !*current || (*current)->isOver;
        if (first) *current = std::make_shared<Round>();
        const auto round = *current;
        ++round->subscribers;
        const auto both = std::make_shared<Subscriptions>();
        both->Add(round->subject.Subscribe(out));
        both->Add(Subscription([round] {
            if (--round->subscribers > 0) return;
            round->isOver = true;
            round->source.End();
        }));
        if (!first) return Detail::Together(both);

        // Weak, as the round holds this subscription.
        const auto end = [weak = std::weak_ptr(round)](const std::exception_ptr& error) {
            const auto ending = weak.lock();
            if (!ending) return;
            ending->isOver = true;
            error ? ending->subject.Fail(error) : ending->subject.Complete();
        };
        auto subscription =
            source.Subscribe([subject = round->subject](const T& value) { subject.Publish(value); }, end,
                             [end] { end(nullptr); });
        if (!round->isOver) round->source = std::move(subscription);
        return Detail::Together(both);
    });
}

// Streams of the common types are compiled once, in Streams.cpp.
extern template class PropertySource<bool>;
extern template class PropertySource<int>;
extern template class PropertySource<float>;
extern template class Receiver<bool>;
extern template class Receiver<int>;
extern template class Receiver<float>;
extern template class Receiver<std::int64_t>;

} // namespace Kiln
