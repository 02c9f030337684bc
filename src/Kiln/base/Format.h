#pragma once

#include "Kiln/base/DateTime.h"

#include <array>
#include <concepts>
#include <cstdint>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <utility>
#include <variant>
#include <vector>

namespace Kiln {

// One value that a format puts in place of "{0}": text, number, bool, date, or anything with a ToString(). It
// holds a copy, so it may outlive the original.
class FormatValue {
public:
    FormatValue(float value) : _value(value) {}
    FormatValue(double value) : _value(value) {}
    FormatValue(const char* value) : _value(std::string(value ? value : "")) {}
    FormatValue(std::string_view value) : _value(std::string(value)) {}
    FormatValue(std::string value) : _value(std::move(value)) {}
    FormatValue(const std::optional<std::string>& value) : _value(value.value_or("")) {}
    FormatValue(DateTime value) : _value(value) {}
    template <std::integral T> FormatValue(T value) {
        if constexpr (std::same_as<T, bool>)
            _value = std::string(value ? "True" : "False");
        else if (std::in_range<std::int64_t>(value))
            _value = static_cast<std::int64_t>(value);
        else
            _value = std::to_string(value);
    }
    template <class T>
        requires requires(const T& value) {
            { value.ToString() } -> std::convertible_to<std::string>;
        }
    FormatValue(const T& value) : _value(std::string(value.ToString())) {}

    // Returns the value's text in a format such as "F2" or "yyyy-MM-dd", which may follow the placeholder's
    // colon. Only numbers and dates have formats; other values ignore it.
    std::string Text(std::string_view format = "") const;

private:
    std::variant<std::string, std::int64_t, float, double, DateTime> _value;
};

// Puts the values in place of "{0}", "{1}" and so on. "{0,5}" and "{0,-5}" pad with spaces on the left or
// right up to a width, "{0:F2}" sets the value's format, and doubled braces write one brace. Raises
// FormatError if the format is invalid or a value is missing.
std::string Format(std::string_view format, const std::vector<FormatValue>& values);
std::string FormatSpan(std::string_view format, std::span<const FormatValue> values);

template <class... Values>
    requires(std::constructible_from<FormatValue, const Values&> && ...)
std::string Format(std::string_view format, const Values&... values) {
    return FormatSpan(format, std::array<FormatValue, sizeof...(Values)>{FormatValue(values)...});
}

} // namespace Kiln
