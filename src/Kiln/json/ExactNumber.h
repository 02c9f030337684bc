#pragma once

#include <optional>
#include <string>
#include <string_view>

// Numbers in the notation of JSON, without loss and independent of the system's locale.
namespace Kiln {

// The shortest text that reads back as the same number: 0.1f is "0.1", not "0.10000000149011612".
std::string ExactText(double value);
std::string ExactText(float value);

// The nearest double, or infinity if the number is too large. Returns nothing if the text isn't a number.
std::optional<double> ReadExact(std::string_view text);

} // namespace Kiln
