#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

// Converts numbers to text and back in the same way under every locale: with "." before decimals. When
// reading, "," may separate groups of digits.
namespace Kiln {

// Without a format, a double has up to 15 significant digits and a float 7, as in "1234.5" or "1.5E+20".
// Formats are "G2" (significant digits), "F1" (decimals), "D2" (digits of a whole number), or a pattern such
// as "00" or "0.##", where 0 is a digit and # a digit only if needed. Halves round away from zero.
std::string NumberText(double value, std::string_view format = "");
std::string NumberText(float value, std::string_view format = "");
std::string NumberText(std::int64_t value, std::string_view format = "");
inline std::string NumberText(int value, std::string_view format = "") {
    return NumberText(std::int64_t{value}, format);
}

// Reads an int, std::int64_t, float, double or bool ("true" in any letter case). White space around the value
// is allowed, groups only in float and double. Raises FormatError or OverflowError.
template <class T> T Parse(std::string_view text);

// The same, but returns nothing where Parse raises an error.
template <class T> std::optional<T> TryParse(std::string_view text);

} // namespace Kiln
