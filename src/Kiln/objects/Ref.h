#pragma once

#include "Kiln/base/Error.h"
#include "Kiln/base/TypeName.h"

#include <concepts>
#include <memory>

namespace Kiln {

// The base of objects that can be destroyed while a Ref still points to them, such as scene objects and
// components.
class Destroyable {
public:
    Destroyable(const Destroyable&) = delete;
    Destroyable& operator=(const Destroyable&) = delete;

    bool IsDestroyed() const { return _destroyed; }

protected:
    Destroyable() = default;
    ~Destroyable() { MarkDestroyed(); }
    void MarkDestroyed() {
        _destroyed = true;
        if (_alive) *_alive = false;
    }

private:
    template <class T> friend class Ref;

    // Shared with the references, which may outlive the object.
    const std::shared_ptr<bool>& AliveMark() {
        if (!_alive) _alive = std::make_shared<bool>(!_destroyed);
        return _alive;
    }

    std::shared_ptr<bool> _alive;
    bool _destroyed = false;
};

// A weak reference to a scene object, a component or another Destroyable, or to an interface of one. It reads
// as null once the object has been destroyed.
template <class T> class Ref {
public:
    Ref() = default;
    Ref(std::nullptr_t) {}
    template <class U>
        requires std::convertible_to<U*, T*>
    Ref(U* object) : _object(object) {
        if (object) _alive = MarkOf(*object);
    }
    template <class U>
        requires std::convertible_to<U*, T*>
    Ref(U& object) : Ref(&object) {}
    template <class U>
        requires std::convertible_to<U*, T*>
    Ref(const Ref<U>& other) : Ref(other.Get()) {}

    // The object, or null when it is missing.
    T* Get() const { return _object && *_alive ? _object : nullptr; }
    explicit operator bool() const { return Get() != nullptr; }
    T* operator->() const { return &**this; }
    T& operator*() const {
        T* object = Get();
        if (!object)
            throw InvalidOperationError("The " + TypeName<T>() +
                                        (_object ? " has been destroyed." : " is missing: nothing set it."));
        return *object;
    }
    bool operator==(const Ref& other) const { return Get() == other.Get(); }

private:
    template <class U> static std::shared_ptr<bool> MarkOf(U& object) {
        if constexpr (std::convertible_to<U*, Destroyable*>) {
            return static_cast<Destroyable&>(object).AliveMark();
        } else {
            return dynamic_cast<Destroyable&>(object).AliveMark(); // an interface that a component implements
        }
    }

    T* _object = nullptr;
    std::shared_ptr<bool> _alive;
};

} // namespace Kiln
