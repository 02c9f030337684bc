#pragma once

#include "Kiln/base/Error.h"
#include "Kiln/base/TypeName.h"

#include <array>
#include <charconv>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

// Names of enumeration values without lists to keep: the compiler writes each value's name into the text of
// a function. Values from -1 to 127 have names. Include this in source files only; it costs compile time.
namespace Kiln {

namespace Detail {

constexpr int firstEnumValue = -1;
constexpr int enumValueCount = 129;

// The name of the value, or nothing when there is no such value: the compiler writes "(Type)7" then.
template <auto Value>
constexpr std::string_view EnumValueName() {
    const std::string_view text = __PRETTY_FUNCTION__;
    const auto begin = text.find("Value = ") + 8;
    const auto name = text.substr(begin, text.find_first_of(";]", begin) - begin);
    const auto scope = name.rfind("::");
    const auto bracket = name.rfind(')');
    if (bracket != std::string_view::npos && (scope == std::string_view::npos || bracket > scope)) return {};
    return scope == std::string_view::npos ? name : name.substr(scope + 2);
}

template <class E, std::size_t... I>
constexpr auto MakeEnumNames(std::index_sequence<I...>) {
    return std::array<std::string_view, sizeof...(I)>{
        EnumValueName<static_cast<E>(static_cast<int>(I) + firstEnumValue)>()...};
}

template <class E>
inline constexpr auto enumNames = MakeEnumNames<E>(std::make_index_sequence<enumValueCount>());

} // namespace Detail

// The value's name, or its number when it has none.
template <class E>
std::string EnumText(E value) {
    const auto number = static_cast<long long>(value);
    const auto index = number - Detail::firstEnumValue;
    if (index >= 0 && index < Detail::enumValueCount) {
        const auto name = Detail::enumNames<E>[static_cast<std::size_t>(index)];
        if (!name.empty()) return std::string(name);
    }
    return std::to_string(number);
}

// All named values, lowest first.
template <class E>
std::vector<E> EnumValues() {
    std::vector<E> values;
    for (int i = 0; i < Detail::enumValueCount; ++i)
        if (!Detail::enumNames<E>[static_cast<std::size_t>(i)].empty())
            values.push_back(static_cast<E>(i + Detail::firstEnumValue));
    return values;
}

// The value of that name, in the same letter case, or of that decimal number.
template <class E>
E ParseEnum(std::string_view text) {
    for (int i = 0; i < Detail::enumValueCount; ++i)
        if (!text.empty() && Detail::enumNames<E>[static_cast<std::size_t>(i)] == text)
            return static_cast<E>(i + Detail::firstEnumValue);
    int number = 0;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    if (error == std::errc() && end == text.data() + text.size()) return static_cast<E>(number);
    throw ArgumentError("\"" + std::string(text) + "\" is no " + TypeName<E>() + ".");
}

} // namespace Kiln
