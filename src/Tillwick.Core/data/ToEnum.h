#pragma once

#include "Kiln/base/EnumText.h"

#include <optional>
#include <string_view>

namespace Quorvel::RXExt {

// The value of that name, in the same letter case, or of that decimal number; else an ArgumentError.
template <class T> T ToEnum(std::string_view val) { return Kiln::ParseEnum<T>(val); }

// The same, or the default where ToEnum raises an error.
template <class T> T ToEnumOr(std::string_view val, T defaultValue) {
    try {
        return ToEnum<T>(val);
    } catch (const Kiln::Error&) {
        return defaultValue;
    }
}

// The value of that name and no other text, if there is one.
template <class T> std::optional<T> FindEnum(std::string_view name) {
    for (const T value : Kiln::EnumValues<T>())
        if (Kiln::EnumText(value) == name) return value;
    return std::nullopt;
}

} // namespace Quorvel::RXExt
