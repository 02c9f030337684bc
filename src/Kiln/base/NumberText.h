#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

// Numbers to text and back in the game's own form: "." before decimals and "," between groups, whatever the
// machine's settings are.
namespace Kiln {

// The general text has 15 significant digits for a double and 7 for a float, as in "1234.5" or "1.5E+20".
// A format changes that: "G2" (significant digits), "F1" (decimals), "D2" (digits of a whole number), or a
// pattern such as "00" or "0.##", where 0 is a digit and # a digit only if needed. Halves round away from
// zero.
std::string NumberText(double value, std::string_view format = "");
std::string NumberText(float value, std::string_view format = "");
std::string NumberText(std::int64_t value, std::string_view format = "");
inline std::string NumberText(int value, std::string_view format = "") {
    return NumberText(std::int64_t{value}, format);
}

// Reads an int, std::int64_t, float, double or bool ("true" in any letter case). White space around the value
// is allowed, groups only in float and double. Raises FormatError or OverflowError.
template <class T> T Parse(std::string_view text);

// The same, or nothing where Parse raises an error.
template <class T> std::optional<T> TryParse(std::string_view text);

} // namespace Kiln
