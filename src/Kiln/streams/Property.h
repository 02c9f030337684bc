#pragma once

#include "Kiln/streams/Stream.h"

namespace Kiln {

namespace Core {

// The value that all handles of one property share.
template <class T> class PropertyState final : public PropertyCore {
public:
    PropertyState() : PropertyCore(false) {}
    explicit PropertyState(T value) : PropertyCore(true), _value(std::move(value)) {}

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
        const T value = _value; // a subscriber may set another one
        receiver.Next(&value);
    }
    void Take(const void* value) override { Set(As<T>(value)); }

    T _value{};
};

} // namespace Core

// A value that can be watched: a subscriber gets the current value at once and then every change. Like all
// streams it is a handle: copies show the same value.
template <class T> class ReadOnlyProperty : public Stream<T> {
public:
    // Shows nothing, and never will. Members are set up from a Property or by Stream::ToProperty.
    ReadOnlyProperty() : ReadOnlyProperty(std::make_unique<Core::PropertyState<T>>()) {}
    explicit ReadOnlyProperty(std::unique_ptr<Core::PropertyCore> state)
        : Stream<T>(std::shared_ptr<Core::PropertyCore>(std::move(state))) {}

    // The current value; the type's default while there is none.
    const T& Value() const { return State().Value(); }
    bool HasValue() const { return State().HasValue(); }

protected:
    Core::PropertyState<T>& State() const { return static_cast<Core::PropertyState<T>&>(*this->_source); }
};

// A value that can be set and watched. Setting the same value again changes nothing and tells nobody.
template <class T> class Property : public ReadOnlyProperty<T> {
public:
    Property() : Property(T()) {}
    Property(T value) : ReadOnlyProperty<T>(std::make_unique<Core::PropertyState<T>>(std::move(value))) {}

    // A property without a value yet: subscribers get nothing until it is set.
    static Property Unset() { return Property(std::make_unique<Core::PropertyState<T>>()); }

    // Sets the value. The subscribers have run when this returns.
    void Set(const T& value) const { this->State().Set(value); }
    // Sets the value and tells the subscribers even when it is the same.
    void SetAndNotify(const T& value) const { this->State().SetAndNotify(value); }
    // Completes it: nothing is taken or sent any more.
    void Complete() const { this->State().Complete(); }

private:
    explicit Property(std::unique_ptr<Core::PropertyState<T>> state)
        : ReadOnlyProperty<T>(std::move(state)) {}
};

// A read-only property that exists before its source does: views may bind to it at any time, and its owner
// gives it the stream to follow during set-up.
template <class T> class Derived : public ReadOnlyProperty<T> {
public:
    Derived() = default;
    void Follow(const Stream<T>& stream) { this->State().Follow(stream.Origin()); }
};

// Things that happen. Subscribers get each value published after they came; one published by a subscriber
// reaches everyone before the one under way goes on.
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

// A result that comes once. Whoever subscribes later gets it at once; then the stream completes.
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
    auto state = std::make_unique<Core::PropertyState<T>>(std::move(initial));
    ReadOnlyProperty<T> property(std::move(state));
    static_cast<Core::PropertyCore&>(*property.Origin()).Follow(_source);
    return property;
}

} // namespace Kiln
