#pragma once

#include "Kiln/streams/Stream.h"

#include <string>

namespace Kiln {

namespace Core {

// The value that all handles of one property share.
template <class T> class PropertyState final : public PropertyCore {
public:
    PropertyState(T value, bool hasValue) : PropertyCore(hasValue), _value(std::move(value)) {}

    const T& Value() const { return _value; }

    void Set(const T& value) {
        if constexpr (std::equality_comparable<T>) {
            if (HasValue() && _value == value) return;
        }
        SetAndNotify(value);
    }

    void SetAndNotify(T value) {
        if (Ended()) return;
        _value = value;
        Tell(&value);
    }

private:
    void SendTo(Receiver& receiver) const override {
        const T value = _value; // a copy, because a subscriber may set another value
        receiver.Next(&value);
    }
    void Take(const void* value) override { Set(As<T>(value)); }

    T _value;
};

template <class T> Source MakeProperty(T value, bool hasValue) {
    return std::make_shared<PropertyState<T>>(std::move(value), hasValue);
}
// Compiled once, in Streams.cpp, as nearly every file makes some of these.
extern template Source MakeProperty(bool value, bool hasValue);
extern template Source MakeProperty(int value, bool hasValue);
extern template Source MakeProperty(float value, bool hasValue);
extern template Source MakeProperty(std::int64_t value, bool hasValue);
extern template Source MakeProperty(std::string value, bool hasValue);

} // namespace Core

// A value that can be watched: a subscriber gets the current value at once and then every change. Like all
// streams it is a handle: copies show the same value.
template <class T> class ReadOnlyProperty : public Stream<T> {
public:
    // Makes a property that never gets a value. To give a member of this type a value, assign a Property or
    // the result of Stream::ToProperty.
    ReadOnlyProperty() : ReadOnlyProperty(T(), false) {}

    // The current value; the type's default while there is none.
    const T& Value() const { return State().Value(); }
    bool HasValue() const { return State().HasValue(); }

protected:
    ReadOnlyProperty(T value, bool hasValue) : Stream<T>(Core::MakeProperty(std::move(value), hasValue)) {}
    Core::PropertyState<T>& State() const { return static_cast<Core::PropertyState<T>&>(*this->_source); }
};

// A value that can be set. Its subscribers are notified when it changes; setting an equal value does nothing.
template <class T> class Property : public ReadOnlyProperty<T> {
public:
    Property() : Property(T()) {}
    Property(T value) : ReadOnlyProperty<T>(std::move(value), true) {}
    // Copies share the value. So a const property can only be copied as a ReadOnlyProperty.
    Property(Property&) = default;
    Property(Property&&) = default;
    Property& operator=(const Property&) = delete; // it would leave the subscribers behind

    // A property without a value yet: subscribers get nothing until it is set.
    static Property Unset() { return Property(T(), false); }

    // Sets the value. The subscribers have run when this returns.
    void Set(const T& value) { this->State().Set(value); }
    // Sets the value and notifies the subscribers even if it is the same.
    void SetAndNotify(const T& value) { this->State().SetAndNotify(value); }
    // Completes the property: from then on it ignores new values and sends nothing.
    void Complete() { this->State().Complete(); }

private:
    Property(T value, bool hasValue) : ReadOnlyProperty<T>(std::move(value), hasValue) {}
};

// A read-only property that exists before its source does: views may bind to it at any time, and its owner
// gives it the stream to follow during set-up.
template <class T> class Derived : public ReadOnlyProperty<T> {
public:
    Derived() = default;
    explicit Derived(T initial) : ReadOnlyProperty<T>(std::move(initial), true) {}
    void Follow(const Stream<T>& stream) { this->State().Follow(stream.Origin()); }
};

// A stream of events. Subscribers get the values published after they subscribed. A value that a subscriber
// publishes reaches everybody before the current one reaches the remaining subscribers.
template <class T> class Subject : public Stream<T> {
public:
    Subject() : Stream<T>(std::make_shared<Core::SubjectCore>()) {}

    void Publish(const T& value) const { State().Publish(&value); }
    void Complete() const { State().End(nullptr); }
    void Fail(const std::exception_ptr& error) const { State().End(error); }
    bool HasSubscribers() const { return State().HasSubscribers(); }

private:
    Core::SubjectCore& State() const { return static_cast<Core::SubjectCore&>(*this->_source); }
};

// A result that comes once. Later subscribers get it at once; then the stream completes.
template <class T> class OneShot : public Stream<T> {
public:
    OneShot() : Stream<T>(std::make_shared<Core::OneShotCore>()) {}

    void Set(const T& value) const { State().Set(Core::Box<T>(&value)); }
    void Fail(const std::exception_ptr& error) const { State().Fail(error); }
    bool IsSet() const { return State().IsSet(); }

private:
    Core::OneShotCore& State() const { return static_cast<Core::OneShotCore&>(*this->_source); }
};

template <class T> ReadOnlyProperty<T> Stream<T>::ToProperty() const {
    Derived<T> property;
    property.Follow(*this);
    return property;
}

template <class T> ReadOnlyProperty<T> Stream<T>::ToProperty(T initial) const {
    Derived<T> property(std::move(initial));
    property.Follow(*this);
    return property;
}

} // namespace Kiln
