#pragma once

#include "Kiln/base/Error.h"
#include "Kiln/streams/Property.h"

#include <any>
#include <string>

namespace Kiln {

// What a member holds whose type is known only to its class and to whoever asked for it by name. All kinds
// of streams count as a stream of their element; a property that can be set is still recognised as one.
class Value {
public:
    Value() = default;

    template <class T>
    static Value Of(const T& object) {
        if constexpr (requires { typename T::Element; }) {
            using U = typename T::Element;
            if constexpr (std::is_same_v<T, Property<U>>) return Value(std::any(object));
            return Value(std::any(Stream<U>(object)));
        } else {
            return Value(std::any(object));
        }
    }

    bool IsNothing() const { return !_any.has_value(); }

    // The value as exactly this type; raises an error when it is another one.
    template <class T>
    T As() const {
        if constexpr (requires { typename T::Element; }) {
            using U = typename T::Element;
            if (const auto* property = std::any_cast<Property<U>>(&_any))
                if constexpr (std::is_convertible_v<Property<U>, T>) return *property;
        }
        if (const auto* exact = std::any_cast<T>(&_any)) return *exact;
        throw InvalidOperationError("The value is a " + ShortTypeName(_any.type()) + " and not a " +
                                    TypeName<T>() + ".");
    }
    template <class T>
    bool Is() const {
        return std::any_cast<T>(&_any) != nullptr;
    }

private:
    explicit Value(std::any any) : _any(std::move(any)) {}

    std::any _any;
};

} // namespace Kiln
