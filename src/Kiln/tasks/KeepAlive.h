#pragma once

#include <concepts>
#include <cstddef>
#include <memory>
#include <string_view>
#include <type_traits>

namespace Kiln {

// The object whose function a task runs may be disposed while the task waits, for example when its scene
// ends. It is freed only after its last task. The task must check whether the object is still active.

// Registers what keeps the object at this address alive, and its base: what the object itself needs, such as
// its container. The container does so for everything it makes. If the size is that of the object's own
// class, not of an interface, this also covers members held by value.
void RegisterKeepAlive(const void* address, std::size_t size, std::weak_ptr<const void> object,
                       std::weak_ptr<const void> base);
std::shared_ptr<const void> FindKeepAlive(const void* address);

// Returns where an object begins, even if it is given as one of its base classes.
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

// Returns what a task must hold so that the object whose function it runs stays in memory.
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
