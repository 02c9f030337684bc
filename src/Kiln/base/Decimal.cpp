#include "Kiln/base/Decimal.h"

#include "Kiln/base/Error.h"
#include "Kiln/base/NumberText.h"
#include "Kiln/base/Text.h"

#include <algorithm>

namespace Kiln {

namespace {

constexpr int maxDecimals = 18;

std::int64_t PowerOfTen(int exponent) {
    std::int64_t power = 1;
    for (int i = 0; i < exponent; ++i)
        power *= 10;
    return power;
}

} // namespace

Decimal::Decimal(std::int64_t units, int decimals) : _units(units), _decimals(decimals) {
    if (decimals < 0 || decimals > maxDecimals) throw ArgumentError("A decimal number has 0 to 18 decimals.");
}

Decimal Decimal::Parse(std::string_view text) {
    std::string digits(Trim(text));
    const auto point = std::min(digits.find('.'), digits.size());
    const auto decimals = digits.substr(std::min(point + 1, digits.size()));
    const bool areDigits = decimals.find_first_not_of("0123456789") == decimals.npos;
    digits.replace(point, digits.npos, decimals);
    const auto units = TryParse<std::int64_t>(digits);
    if (!units || !areDigits || decimals.size() > maxDecimals)
        throw FormatError("\"" + std::string(text) + "\" is no decimal number of at most 18 digits.");
    return Decimal(*units, static_cast<int>(decimals.size()));
}

std::string Decimal::ToString() const {
    std::string text = std::to_string(_units);
    if (_decimals == 0) return text;
    const std::size_t sign = _units < 0 ? 1 : 0;
    const auto least = sign + static_cast<std::size_t>(_decimals) + 1;
    if (text.size() < least) text.insert(sign, least - text.size(), '0');
    return text.insert(text.size() - static_cast<std::size_t>(_decimals), 1, '.');
}

double Decimal::ToDouble() const {
    return static_cast<double>(_units) / static_cast<double>(PowerOfTen(_decimals));
}

std::strong_ordering operator<=>(Decimal a, Decimal b) {
    // Both in units of the other's decimals too, which 128 bits always hold.
    const auto left = static_cast<__int128>(a._units) * PowerOfTen(b._decimals);
    const auto right = static_cast<__int128>(b._units) * PowerOfTen(a._decimals);
    return left <=> right;
}

} // namespace Kiln
