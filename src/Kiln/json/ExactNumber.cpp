/*
 * Writes and reads numbers with to_chars and from_chars, which ignore the locale.
 */
#include "Kiln/json/ExactNumber.h"

#include <charconv>
#include <limits>

namespace Kiln {

namespace {

template <class Float> std::string Text(Float value) {
    // Enough for every double: the longest shortest text has 24 characters.
    char buffer[32];
    return {buffer, std::to_chars(buffer, buffer + sizeof buffer, value).ptr};
}

} // namespace

std::string ExactText(double value) { return Text(value); }
std::string ExactText(float value) { return Text(value); }

std::optional<double> ReadExact(std::string_view text) {
    double value = 0;
    const char* end = text.data() + text.size();
    const auto result = std::from_chars(text.data(), end, value);
    if (result.ec == std::errc::invalid_argument || result.ptr != end) return {};
    if (result.ec != std::errc::result_out_of_range) return value;
    // from_chars gives no value here, so the exponent's sign decides: 1e999 becomes infinity,
    // 1e-999 becomes 0.
    const bool isSmall = text.find("e-") != text.npos || text.find("E-") != text.npos;
    value = isSmall ? 0 : std::numeric_limits<double>::infinity();
    return text.starts_with('-') ? -value : value;
}

} // namespace Kiln
