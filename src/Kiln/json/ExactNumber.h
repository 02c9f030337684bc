#pragma once

#include <optional>
#include <string>
#include <string_view>

// Numbers as JSON writes them, without loss and whatever the machine's settings are.
namespace Kiln {

// The shortest text that reads back as the same number: 0.1f is "0.1", not "0.10000000149011612".
std::string ExactText(double value);
std::string ExactText(float value);

// The nearest double, infinity for a number that is too large; nothing for a text that is no number.
std::optional<double> ReadExact(std::string_view text);

} // namespace Kiln
