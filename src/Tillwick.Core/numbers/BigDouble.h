#pragma once

#include <cstdint>
#include <iosfwd>
#include <iterator>
#include <limits>
#include <string>
#include <string_view>
#include <type_traits>

namespace Quorvel {

// The number type for amounts such as coins: a double times a power of ten, which keeps about fifteen digits
// far beyond the range of a double. Passed by value. Saves hold results of this arithmetic, so each rounding
// matters: don't replace a formula by one that is only equal on paper.
class BigDouble {
public:
    static const BigDouble ZERO;
    static const BigDouble PositiveInfinity;
    static const BigDouble NegativeInfinity;
    // The largest results of ToFloat and ToDouble.
    static const BigDouble MaxFloat;
    static const BigDouble MaxDouble;
    static constexpr double SQRT_10 = 3.16227766016838;

    constexpr BigDouble() = default;
    // Not explicit: any plain number converts.
    template <class Number>
        requires std::is_arithmetic_v<Number>
    constexpr BigDouble(Number value) : BigDouble(create(static_cast<double>(value), 0)) {}

    // Returns numerator x 10^exponent, scaled to an absolute numerator from 1 to below 10.
    static constexpr BigDouble create(double numerator, std::int64_t exponent) {
        const double size = numerator < 0 ? -numerator : numerator;
        if (size >= 1 && size < 10) return BigDouble(numerator, exponent);
        return normalize(numerator, exponent);
    }

    constexpr double numerator() const { return _numerator; }
    constexpr std::int64_t exponent() const { return _exponent; }

    // Compares exponents first. Zero has exponent 0 and no special case, so numbers between -1 and 1 are
    // neither above nor below zero.
    friend constexpr bool operator>(BigDouble a, BigDouble b) {
        if (a._exponent > b._exponent) return a._numerator > 0;
        if (a._exponent < b._exponent) return b._numerator < 0;
        return a._numerator > b._numerator;
    }
    friend constexpr bool operator>=(BigDouble a, BigDouble b) {
        if (a._exponent > b._exponent) return a._numerator > 0;
        if (a._exponent < b._exponent) return b._numerator < 0;
        return a._numerator >= b._numerator;
    }
    friend constexpr bool operator<(BigDouble a, BigDouble b) { return b > a; }
    friend constexpr bool operator<=(BigDouble a, BigDouble b) { return b >= a; }
    friend constexpr bool operator==(BigDouble a, BigDouble b) {
        return a._numerator == b._numerator && a._exponent == b._exponent;
    }

    constexpr bool Equals(BigDouble other) const { return *this == other; }
    constexpr int GetHashCode() const { return 0; }
    // 1 when this is greater, 0 when equal, else -1.
    constexpr int CompareTo(BigDouble another) const {
        return *this > another ? 1 : *this == another ? 0 : -1;
    }
    static constexpr BigDouble Max(BigDouble a, BigDouble b) { return a >= b ? a : b; }
    static constexpr BigDouble Min(BigDouble a, BigDouble b) { return a <= b ? a : b; }

    friend constexpr BigDouble operator-(BigDouble a) { return create(-a._numerator, a._exponent); }
    friend BigDouble operator+(BigDouble a, BigDouble b) {
        return a._exponent >= b._exponent ? PlusLeftBigger(a, b) : PlusLeftBigger(b, a);
    }
    friend BigDouble operator-(BigDouble a, BigDouble b) { return a + -b; }
    friend constexpr BigDouble operator*(BigDouble a, BigDouble b) {
        return create(a._numerator * b._numerator, SaturatingAdd(a._exponent, b._exponent));
    }
    // Dividing by zero gives an infinity.
    friend constexpr BigDouble operator/(BigDouble a, BigDouble b) {
        if (b == ZERO) return a._numerator >= 0 ? PositiveInfinity : NegativeInfinity;
        return create(a._numerator / b._numerator, SaturatingSubtract(a._exponent, b._exponent));
    }
    BigDouble& operator+=(BigDouble other) { return *this = *this + other; }
    BigDouble& operator-=(BigDouble other) { return *this = *this - other; }
    constexpr BigDouble& operator*=(BigDouble other) { return *this = *this * other; }
    constexpr BigDouble& operator/=(BigDouble other) { return *this = *this / other; }

    static BigDouble Pow(BigDouble num, double exp);
    BigDouble Pow(double exp) const { return Pow(*this, exp); }
    static BigDouble Sqrt(BigDouble d);
    BigDouble Sqrt() const { return Sqrt(*this); }
    // Rounds down to a whole number, or to precision + 1 digits if it has more.
    BigDouble Floor(int precision) const;
    // Rounds to a whole number, or to 6 digits if it has more. Below 1, keeps the first 2 to 6 digits.
    BigDouble RoundSmall() const;

    // The conversions cap amounts that are too large. Those to integers have the precision of a float.
    float ToFloat() const;
    double ToDouble() const;
    std::int32_t ToInt() const;
    std::int64_t ToLong() const;

    // Returns the form of saves and tables: 1234, 1.5E+20, 1.5E+40. From startingExponent on, numerator and
    // exponent are written separately.
    std::string ToString(int startingExponent = 31) const;
    // Reads that form. Raises a FormatError or OverflowError for other texts.
    static BigDouble Parse(std::string_view scientific);
    // Returns a form with the exponent first. From 1 on, the texts sort like the numbers.
    std::string ToStringOrderable() const;
    static BigDouble ParseOrderable(std::string_view input);

    friend std::ostream& operator<<(std::ostream& stream, BigDouble value);

private:
    constexpr BigDouble(double numerator, std::int64_t exponent)
        : _exponent(exponent), _numerator(numerator) {}

    static constexpr BigDouble normalize(double numerator, std::int64_t exponent);
    static BigDouble PlusLeftBigger(BigDouble bigger, BigDouble smaller);
    static double TenToThe(std::int64_t exponent);

    static constexpr std::int64_t SaturatingAdd(std::int64_t a, std::int64_t b) {
        std::int64_t sum = 0;
        if (!__builtin_add_overflow(a, b, &sum)) return sum;
        return a > 0 ? std::numeric_limits<std::int64_t>::max() : std::numeric_limits<std::int64_t>::min();
    }
    static constexpr std::int64_t SaturatingSubtract(std::int64_t a, std::int64_t b) {
        std::int64_t difference = 0;
        if (!__builtin_sub_overflow(a, b, &difference)) return difference;
        return b < 0 ? std::numeric_limits<std::int64_t>::max() : std::numeric_limits<std::int64_t>::min();
    }

    std::int64_t _exponent = 0;
    double _numerator = 0;
};

inline constexpr BigDouble BigDouble::ZERO{0.0, 0};
inline constexpr BigDouble BigDouble::PositiveInfinity{std::numeric_limits<double>::infinity(),
                                                       std::numeric_limits<std::int64_t>::max()};
inline constexpr BigDouble BigDouble::NegativeInfinity{-std::numeric_limits<double>::infinity(),
                                                       std::numeric_limits<std::int64_t>::max()};
inline constexpr BigDouble BigDouble::MaxFloat{1.0, 37};
inline constexpr BigDouble BigDouble::MaxDouble{1.0, 307};

// Multiplies once for each digit. Each step rounds, so a single larger one would give other last digits.
constexpr BigDouble BigDouble::normalize(double numerator, std::int64_t exponent) {
    if (numerator == 0) return ZERO;
    if (numerator == PositiveInfinity._numerator) return PositiveInfinity;
    if (numerator == NegativeInfinity._numerator) return NegativeInfinity;
    int steps = 0;
    for (; numerator > -1 && numerator < 1; --steps)
        numerator *= 10;
    for (; numerator >= 10 || numerator <= -10; ++steps)
        numerator *= 0.1;
    return BigDouble(numerator, SaturatingAdd(exponent, steps));
}

inline BigDouble BigDouble::PlusLeftBigger(BigDouble bigger, BigDouble smaller) {
    static constexpr double tenths[] = {1e-0, 1e-1,  1e-2,  1e-3,  1e-4,  1e-5,  1e-6,  1e-7,  1e-8,
                                        1e-9, 1e-10, 1e-11, 1e-12, 1e-13, 1e-14, 1e-15, 1e-16, 1e-17};
    if (smaller == ZERO) return bigger;
    const auto digits =
        static_cast<std::uint64_t>(bigger._exponent) - static_cast<std::uint64_t>(smaller._exponent);
    double factor = 0; // a number 18 or more digits smaller doesn't change the sum
    if (digits < std::size(tenths))
        factor = tenths[digits];
    else if (bigger == ZERO)
        factor = TenToThe(smaller._exponent);
    const double addend = smaller._numerator * factor;
    return create(addend + bigger._numerator, bigger._exponent);
}

} // namespace Quorvel
