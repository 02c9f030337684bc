/*
 * Computes powers, roots, rounded values, conversions and texts of BigDouble. The arithmetic
 * treats numerator and exponent apart and passes its result through create, which brings the
 * numerator back into range. ToInt and ToLong go through ToFloat and then ToInteger.
 */
#include "Tillwick.Core/numbers/BigDouble.h"

#include "Kiln/base/Error.h"
#include "Kiln/base/NumberText.h"

#include <algorithm>
#include <cmath>
#include <cstdlib>
#include <ostream>

namespace Quorvel {

static_assert(sizeof(BigDouble) == 16 && std::is_trivially_copyable_v<BigDouble>);

namespace {

constexpr std::string_view orderableSeparator = "Ǝ";

// Rounds to a whole number within the type's range. NaN becomes 0.
template <class Integer> Integer ToInteger(double value) {
    // The minimum is a power of two and thus exact as a double, while the maximum of a 64-bit
    // integer would be rounded.
    constexpr double limit = -static_cast<double>(std::numeric_limits<Integer>::min());
    if (value >= limit) return std::numeric_limits<Integer>::max();
    if (value < -limit) return std::numeric_limits<Integer>::min();
    return std::isnan(value) ? 0 : static_cast<Integer>(std::nearbyint(value));
}

} // namespace

double BigDouble::TenToThe(std::int64_t exponent) {
    static constexpr double powers[] = {1e0, 1e1, 1e2,  1e3,  1e4,  1e5,  1e6,  1e7,
                                        1e8, 1e9, 1e10, 1e11, 1e12, 1e13, 1e14, 1e15};
    if (exponent >= 0 && exponent < std::ssize(powers)) return powers[exponent];
    return std::pow(10.0, static_cast<double>(exponent));
}

BigDouble BigDouble::Pow(BigDouble num, double exp) {
    // Zero and infinities would make the recursion below endless.
    if (num == ZERO || std::isinf(num._numerator) || std::isinf(exp))
        return std::pow(num._numerator * TenToThe(num._exponent), exp);

    // The exponent must stay whole, so the fraction moves into the numerator. 2000 to the power
    // 2.5 has 3 x 2.5 = 7.5: 2^2.5 x 10^0.5 is about 17.89, and with exponent 7 that makes
    // 1.789E+8.
    const double power = static_cast<double>(num._exponent) * exp;
    const double whole = std::trunc(power);
    const double fraction = power - whole;
    double numerator = std::pow(num._numerator, exp);
    if (fraction != 0) numerator *= std::pow(10.0, fraction);
    // 9 to the power 400 doesn't fit a double, but 9 to the power 200 does, and its square is
    // formed with separate exponents.
    if (std::isinf(numerator)) {
        const BigDouble half = Pow(num, exp * 0.5);
        return half * half;
    }
    return create(numerator, ToInteger<std::int64_t>(whole));
}

BigDouble BigDouble::Sqrt(BigDouble d) {
    const bool odd = d._exponent % 2 != 0;
    const double numerator = std::sqrt(d._numerator);
    // The shift rounds down for negative exponents too, and SQRT_10 makes up for the lost half:
    // 4E-3 gives 2 x 3.162 with exponent -2, about 0.0632.
    return create(odd ? numerator * SQRT_10 : numerator, d._exponent >> 1);
}

BigDouble BigDouble::Floor(int precision) const {
    if (_exponent < 0) return std::floor(_numerator / 10); // 0, or -1 for a negative value
    // Moves the digits to keep in front of the point. 1234.56 becomes 1234 with precision 5, but
    // 1230 with precision 2.
    const double power = TenToThe(std::min<std::int64_t>(_exponent, precision));
    return create(std::floor(_numerator * power) / power, _exponent);
}

BigDouble BigDouble::RoundSmall() const {
    // Exponent 3 keeps three decimals of the numerator, and so does -3. From 5 on it stays at five
    // decimals, which makes six digits.
    const double power = TenToThe(std::abs(std::clamp<std::int64_t>(_exponent, -5, 5)));
    return create(std::round(_numerator * power) / power, _exponent);
}

float BigDouble::ToFloat() const {
    const BigDouble capped = Min(*this, MaxFloat);
    return static_cast<float>(capped._numerator * TenToThe(capped._exponent));
}

double BigDouble::ToDouble() const {
    const BigDouble capped = Min(*this, MaxDouble);
    return capped._numerator * TenToThe(capped._exponent);
}

// 3E+9 gives the maximum, 2147483647. 123456789 gives 123456792, the nearest float.
std::int32_t BigDouble::ToInt() const { return ToInteger<std::int32_t>(ToFloat()); }

std::int64_t BigDouble::ToLong() const { return ToInteger<std::int64_t>(ToFloat()); }

std::string BigDouble::ToString(int startingExponent) const {
    // By default, exponents from -30 to 30 are written as one number.
    if (_exponent > -startingExponent && _exponent < startingExponent)
        return Kiln::NumberText(_numerator * TenToThe(_exponent));
    return Kiln::NumberText(_numerator) + (_exponent >= 0 ? "E+" : "E") + std::to_string(_exponent);
}

BigDouble BigDouble::Parse(std::string_view scientific) {
    const auto e = scientific.find('E');
    // A text without an exponent is read as one double, and create scales it.
    if (e == 0 || e == std::string_view::npos) return create(Kiln::Parse<double>(scientific), 0);
    return create(Kiln::Parse<double>(scientific.substr(0, e)),
                  Kiln::Parse<std::int64_t>(scientific.substr(e + 1)));
}

std::string BigDouble::ToStringOrderable() const {
    // The padded exponent comes first, so that comparing texts compares sizes first. Three
    // decimals remain, so reading the text back gives a rounded number.
    return Kiln::NumberText(_exponent, "D9").append(orderableSeparator) += Kiln::NumberText(_numerator, "F3");
}

BigDouble BigDouble::ParseOrderable(std::string_view input) {
    const auto separator = input.find(orderableSeparator);
    if (separator == std::string_view::npos)
        throw Kiln::IndexError("\"" + std::string(input) + "\" isn't an orderable number.");
    const auto rest = input.substr(separator + orderableSeparator.size());
    // Without a second separator, find returns npos and substr takes the whole rest.
    return create(Kiln::Parse<double>(rest.substr(0, rest.find(orderableSeparator))),
                  Kiln::Parse<std::int64_t>(input.substr(0, separator)));
}

std::ostream& operator<<(std::ostream& stream, BigDouble value) { return stream << value.ToString(); }

} // namespace Quorvel
