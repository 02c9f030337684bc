#pragma once

#include "Kiln/base/EnumText.h"

#include <optional>
#include <string_view>

namespace Quorvel::RXExt {

// Reads a value from its name, in the same letter case, or from a decimal number. Otherwise raises an
// ArgumentError.
template <class T> T ToEnum(std::string_view val) { return Kiln::ParseEnum<T>(val); }

// The same, but returns the default instead of raising an error.
template <class T> T ToEnumOr(std::string_view val, T defaultValue) {
    try {
        return ToEnum<T>(val);
    } catch (const Kiln::Error&) {
        return defaultValue;
    }
}

// Returns the value with exactly this name, if there is one. Doesn't accept numbers.
template <class T> std::optional<T> FindEnum(std::string_view name) {
    for (const T value : Kiln::EnumValues<T>())
        if (Kiln::EnumText(value) == name) return value;
    return std::nullopt;
}

} // namespace Quorvel::RXExt
