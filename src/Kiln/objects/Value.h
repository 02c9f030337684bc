#pragma once

#include "Kiln/base/EnumText.h"
#include "Kiln/base/Error.h"
#include "Kiln/base/Format.h"
#include "Kiln/streams/Property.h"

#include <any>
#include <string>

namespace Kiln {

// The value of a member that was found by name, like std::any. All kinds of streams become a Stream of their
// element type.
class Value {
public:
    Value() = default;

    template <class T> static Value Of(const T& object) {
        if constexpr (requires { typename T::Element; }) {
            using U = typename T::Element;
            return Value(std::any(Stream<U>(object)), &TextsOf<U>);
        } else {
            return Value(std::any(object));
        }
    }
    // A property that can also be set, through ToSet.
    template <class T> static Value Of(Property<T>& property) {
        Value value = Of(std::as_const(property));
        value._property = std::make_shared<Property<T>>(property);
        return value;
    }

    // The type to pass to As for a member of type T.
    template <class T> static const std::type_info& TypeOf() {
        if constexpr (requires { typename T::Element; }) {
            return typeid(Stream<typename T::Element>);
        } else {
            return typeid(T);
        }
    }

    bool IsNothing() const { return !_any.has_value(); }

    // Returns the value as T. Raises an error if it is of another type.
    template <class T> T As() const {
        if constexpr (std::is_same_v<T, Value>) return *this;
        if (const auto* exact = std::any_cast<T>(&_any)) return *exact;
        throw InvalidOperationError("The value has the type " + ShortTypeName(_any.type()) + ", not " +
                                    TypeName<T>() + ".");
    }
    // The property, if the value is one that can be set, or else null.
    template <class T> std::shared_ptr<Property<T>> ToSet() const {
        return std::any_cast<Stream<T>>(&_any) ? std::static_pointer_cast<Property<T>>(_property) : nullptr;
    }

    // A stream of the values' texts, for values of any type. A missing value becomes an empty text.
    Stream<std::string> Texts() const {
        if (!_texts) throw InvalidOperationError("The value isn't a stream.");
        return _texts(*this);
    }

private:
    using TextsFunction = Stream<std::string> (*)(const Value&);

    explicit Value(std::any any, TextsFunction texts = nullptr) : _any(std::move(any)), _texts(texts) {}

    template <class T> static Stream<std::string> TextsOf(const Value& value) {
        return value.As<Stream<T>>().Map([](const T& each) { return TextOf(each); });
    }
    template <class T> static std::string TextOf(const T& value) {
        if constexpr (std::is_constructible_v<FormatValue, const T&>) {
            return FormatValue(value).Text();
        } else if constexpr (std::is_enum_v<T>) {
            return EnumText(value);
        } else if constexpr (requires { value ? TextOf(*value) : ""; }) {
            return value ? TextOf(*value) : "";
        } else {
            return TypeName<T>();
        }
    }

    std::any _any;
    std::shared_ptr<void> _property;
    TextsFunction _texts = nullptr;
};

} // namespace Kiln
