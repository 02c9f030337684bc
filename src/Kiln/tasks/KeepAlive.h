#pragma once

#include <concepts>
#include <cstddef>
#include <memory>
#include <string_view>
#include <type_traits>

namespace Kiln {

// Objects that a running task stands on may be disposed while it waits: a scene ends, a state is left. They
// are freed only when the last task that they started has ended; the task asks "am I still active?".

// Says what keeps the object at this address alive, and what it stands on itself. The container does so for
// everything it makes. This covers the parts that the object holds by value, if it is registered by its own
// class: the size of an interface says nothing about them.
void RegisterKeepAlive(const void* address, std::size_t size, std::weak_ptr<const void> object,
                       std::weak_ptr<const void> base);
std::shared_ptr<const void> FindKeepAlive(const void* address);

// Where an object begins, also when it is known by one of its bases.
template <class T> const void* BeginOf(const T& object) {
    if constexpr (std::is_polymorphic_v<T>)
        return dynamic_cast<const void*>(&object);
    else
        return &object;
}

namespace Detail {

template <class T> consteval bool IsCapturingLambda() {
    return std::string_view(__PRETTY_FUNCTION__).find("(lambda at") != std::string_view::npos &&
           !std::is_empty_v<T>;
}

} // namespace Detail

// What a task must hold so that the object whose function it runs stays in memory.
template <class Object> std::shared_ptr<const void> KeepAliveOf(Object& object) {
    if constexpr (requires { object.KeepAlive(); }) {
        return object.KeepAlive();
    } else if constexpr (std::is_class_v<Object>) {
        return FindKeepAlive(BeginOf(object));
    } else {
        return nullptr;
    }
}

} // namespace Kiln
