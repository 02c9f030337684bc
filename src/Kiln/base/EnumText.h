#pragma once

#include "Kiln/base/Error.h"
#include "Kiln/base/TypeName.h"

#include <string>
#include <string_view>
#include <utility>
#include <vector>

// Converts enumeration values to their names and back, without lists to maintain. The names of the values
// from -1 to 127 are read from the __PRETTY_FUNCTION__ of a template that has these values as arguments.
namespace Kiln {

namespace Detail {

constexpr int firstEnumValue = -1;
constexpr int enumValueCount = 129;

// The names in the order of the values; empty where there is no value.
std::vector<std::string> ReadEnumNames(std::string_view functionText);
std::string EnumText(long long value, const std::vector<std::string>& names);
int ParseEnum(std::string_view text, const std::vector<std::string>& names, const std::string& type);

template <class E, E... Values> std::string_view FunctionText() { return __PRETTY_FUNCTION__; }

template <class E, int... I> std::string_view FunctionTextOfAll(std::integer_sequence<int, I...>) {
    return FunctionText<E, static_cast<E>(I + firstEnumValue)...>();
}

template <class E> const std::vector<std::string>& EnumNames() {
    static const auto names =
        ReadEnumNames(FunctionTextOfAll<E>(std::make_integer_sequence<int, enumValueCount>()));
    return names;
}

} // namespace Detail

// The value's name, or its number when it has none.
template <class E> std::string EnumText(E value) {
    return Detail::EnumText(static_cast<long long>(value), Detail::EnumNames<E>());
}

// Returns the value with this name (case-sensitive) or decimal number. Raises ArgumentError for other texts.
template <class E> E ParseEnum(std::string_view text) {
    return static_cast<E>(Detail::ParseEnum(text, Detail::EnumNames<E>(), TypeName<E>()));
}

// All named values, lowest first.
template <class E> std::vector<E> EnumValues() {
    std::vector<E> values;
    for (int i = 0; i < Detail::enumValueCount; ++i)
        if (!Detail::EnumNames<E>()[static_cast<std::size_t>(i)].empty())
            values.push_back(static_cast<E>(i + Detail::firstEnumValue));
    return values;
}

} // namespace Kiln
