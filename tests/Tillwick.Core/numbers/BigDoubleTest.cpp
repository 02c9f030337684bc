/*
 * Checks arithmetic, comparison, rounding and text conversion of numbers held as a mantissa and a
 * power of ten. Exact results matter down to the last bit, so many cases compare both parts rather
 * than a printed value. A slow reference implementation in this file is run against the real one
 * with random input, and tables cover the limits of the exponent and of the target types.
 */
#include "Tillwick.Core/numbers/BigDouble.h"

#include "Kiln/base/Error.h"

#include <bit>
#include <cmath>
#include <gtest/gtest.h>
#include <random>

namespace Quorvel {
namespace {

constexpr auto maxExponent = std::numeric_limits<std::int64_t>::max();

BigDouble Big(double numerator, std::int64_t exponent) { return BigDouble::create(numerator, exponent); }

// Both fields, to the last bit.
void ExpectParts(BigDouble value, double numerator, std::int64_t exponent) {
    EXPECT_EQ(value.numerator(), numerator);
    EXPECT_EQ(value.exponent(), exponent);
}

// The reference for BigDouble: normalises and adds step by step, without its short cuts.
BigDouble PlainCreate(double m, std::int64_t e) {
    // Zero must leave here, because multiplying it by 10 would never end the first loop.
    if (m == 0) return BigDouble::ZERO;
    // Scaling one decade at a time is deliberate, as each step rounds. A single division by a
    // power of ten could differ in the last bit.
    while (m > -1 && m < 1)
        m *= 10, --e;
    while (m >= 10 || m <= -10)
        m *= 0.1, ++e;
    return Big(m, e);
}

BigDouble PlainSum(BigDouble a, BigDouble b) {
    // The sum is formed at the larger exponent, so the smaller number is the one that is scaled
    // and loses digits.
    if (a.exponent() < b.exponent()) std::swap(a, b);
    if (b == BigDouble::ZERO) return a;
    const double addend = b.numerator() * std::pow(10.0, static_cast<double>(b.exponent() - a.exponent()));
    return PlainCreate(addend + a.numerator(), a.exponent());
}

TEST(BigDouble, RoundsAtEachStepOfNormalising) {
    ExpectParts(1234, 1.2340000000000002, 3);
    ExpectParts(0.5, 5, -1);
    ExpectParts(-10, -1, 1);
    ExpectParts(Big(-0.0, 7), 0, 0);
    ExpectParts(BigDouble::Pow(2, 10), 1.0240000000000002, 3);
    // Zero has exponent 0, which is larger than -1, so the value is scaled to 0.12345 and
    // normalised again. That costs the last bit: adding zero isn't neutral here.
    ExpectParts(Big(1.2345, -1) + BigDouble::ZERO, 1.2345000000000002, -1);
}

TEST(BigDouble, MatchesTheReferenceBitByBit) {
    // The fixed seed makes a failure repeatable.
    std::mt19937_64 random(7);
    const auto anyDouble = [&] {
        // Random bits reach the whole range of exponents, very small numbers included. Infinity
        // and NaN are replaced, since the loops of the reference couldn't normalise them.
        const auto value = std::bit_cast<double>(random());
        return std::isfinite(value) ? value : 1.0;
    };
    const auto anyBig = [&] {
        // The size of the mantissa runs from 1 to just above 10 and the exponent from -30 to 29,
        // so sums range from equal exponents to addends too small to matter.
        return Big((random() % 2 ? 1 : -1) * (1 + random() % 9000000007 * 1e-9),
                   static_cast<std::int64_t>(random() % 60) - 30);
    };
    for (int i = 0; i < 200000; ++i) {
        const double value = anyDouble();
        ASSERT_EQ(BigDouble(value), PlainCreate(value, 0)) << value;
        const auto a = anyBig(), b = anyBig();
        ASSERT_EQ(a + b, PlainSum(a, b)) << a << " + " << b;
        ASSERT_EQ(a - b, PlainSum(a, -b)) << a << " - " << b;
        ASSERT_EQ(a + BigDouble::ZERO, PlainSum(a, BigDouble::ZERO)) << a;
    }
}

TEST(BigDouble, ComparesByExponentFirst) {
    // For negative numbers the larger exponent means the smaller value: -50 has exponent 1 and -5
    // has 0, yet -50 comes first.
    const std::pair<BigDouble, BigDouble> pairs[] = {{-50, -5},
                                                     {-5, 5},
                                                     {-5, 50},
                                                     {5, 50},
                                                     {5, 6},
                                                     {Big(9, 400), BigDouble::PositiveInfinity},
                                                     {BigDouble::NegativeInfinity, Big(-9, 400)}};
    for (const auto& [smaller, larger] : pairs) {
        EXPECT_TRUE(smaller < larger && smaller <= larger && larger > smaller && larger >= smaller)
            << smaller << " " << larger;
        EXPECT_FALSE(larger < smaller || larger <= smaller || smaller > larger || smaller >= larger)
            << smaller << " " << larger;
        EXPECT_EQ(smaller.CompareTo(larger), -1);
        EXPECT_EQ(larger.CompareTo(smaller), 1);
    }
    const BigDouble half = 0.5; // between 0 and 1, every comparison with 0 is false
    EXPECT_FALSE(half > 0 || half >= 0 || half < 0 || half <= 0 || half == 0);
    EXPECT_EQ(BigDouble::Max(half, 0), 0);
    EXPECT_EQ(BigDouble::Min(half, 0), 0);
}

TEST(BigDouble, CalculatesFarBeyondADouble) {
    ExpectParts(BigDouble(1000) + 1, 1.001, 3);
    ExpectParts(BigDouble(5) - 5, 0, 0);
    ExpectParts(BigDouble(1) + Big(1, -400), 1, 0);
    // 400 * log10(9) is about 381.697, so the exponent is 381 and the mantissa 10^0.697, about
    // 4.977. A double ends near 1.8e308.
    ExpectParts(BigDouble::Pow(9, 400), 4.977414122938592, 381);
    ExpectParts(BigDouble(1000).Sqrt(), 3.16227766016838, 1);
    // An odd exponent is split so that its rest can be halved: 10^-3 is 10 * 10^-4, which gives
    // sqrt(10) * 10^-2.
    ExpectParts(BigDouble(0.001).Sqrt(), 3.16227766016838, -2);
    ExpectParts(BigDouble(4).Sqrt(), 2, 0);
}

TEST(BigDouble, HasSoundResultsAtItsLimits) {
    const auto infinity = BigDouble::PositiveInfinity;
    EXPECT_EQ(BigDouble(1) / 0, infinity);
    EXPECT_EQ(BigDouble(-1) / 0, BigDouble::NegativeInfinity);
    EXPECT_EQ(BigDouble(0) / 0, infinity);
    // 5 * 5 carries into one more decade, but the exponent is already at its maximum and stays
    // there instead of wrapping round.
    ExpectParts(Big(5, maxExponent) * Big(5, 9), 2.5, maxExponent);
    // The exponent would be 9 - 99 - maxExponent, below the smallest 64-bit number, so it stops at
    // that number. The mantissa 1 / 2 is still normalised to 5.
    ExpectParts(Big(1, 9 - maxExponent) / Big(2, 99), 5, -maxExponent - 1);
    EXPECT_EQ(infinity.Pow(2), infinity);
    EXPECT_EQ(infinity.Pow(-1), 0);
    EXPECT_EQ(BigDouble(0).Pow(-1), infinity);
    EXPECT_EQ(BigDouble(20).Pow(INFINITY), infinity);
    EXPECT_EQ(Big(1, -400).Floor(3), 0);
}

TEST(BigDouble, RoundsForPrices) {
    // The precision counts digits after the first: 12345.678 with 2 keeps 1.23e4. More precision
    // than there are whole digits yields no decimals, and negative values go down, so -0.5 becomes
    // -1.
    const std::tuple<BigDouble, int, const char*> floors[] = {
        {12345.678, 2, "12300"}, {12.345, 5, "12"}, {-0.5, 3, "-1"}, {0.5, 3, "0"}};
    for (const auto& [value, precision, text] : floors)
        EXPECT_EQ(value.Floor(precision).ToString(), text);
    // From 1 upwards the result is whole and keeps at most five digits after the first, as in
    // 1.23457e6. Below 1 two decimals remain.
    const std::pair<BigDouble, const char*> prices[] = {
        {123.456, "123"}, {1234567, "1234570"}, {2.5, "3"}, {0.123456, "0.12"}};
    for (const auto& [value, text] : prices)
        EXPECT_EQ(value.RoundSmall().ToString(), text);
}

TEST(BigDouble, ConvertsWithinTheRangeOfTheType) {
    constexpr auto largest = std::numeric_limits<std::int32_t>::max();
    constexpr auto smallest = std::numeric_limits<std::int32_t>::min();
    // Values out of range stop at the nearest limit. Halves go to the even neighbour, and 16777217
    // becomes 16777216 because a float has no room for its last bit.
    const std::pair<BigDouble, std::int32_t> integers[] = {{2147483648, largest},
                                                           {Big(1, 40), largest},
                                                           {Big(-1, 40), smallest},
                                                           {BigDouble::NegativeInfinity, smallest},
                                                           {2.5, 2},
                                                           {3.5, 4},
                                                           {Big(1.6777217, 7), 16777216}};
    for (const auto& [value, expected] : integers)
        EXPECT_EQ(value.ToInt(), expected) << value;
    // Floats of this size are 8 apart, and 123456792 is the nearest one.
    EXPECT_EQ(BigDouble(123456789).ToLong(), 123456792);
    EXPECT_EQ(BigDouble::PositiveInfinity.ToLong(), maxExponent);
    // Too large a value gives a finite cap, not the infinity of the type.
    EXPECT_EQ(Big(1, 40).ToFloat(), 1e37F);
    EXPECT_EQ(BigDouble::PositiveInfinity.ToDouble(), 1e307);
}

TEST(BigDouble, ConvertsToTextAndBack) {
    // Whole numbers are written out up to exponent 14; from 15 on the exponent form is used.
    const std::pair<BigDouble, const char*> texts[] = {{0, "0"},
                                                       {1234, "1234"},
                                                       {-0.5, "-0.5"},
                                                       {Big(1.5, 14), "150000000000000"},
                                                       {Big(1.5, 15), "1.5E+15"},
                                                       {Big(1.5, -4), "0.00015"},
                                                       {Big(1, 30), "1E+30"},
                                                       {Big(1, 31), "1E+31"},
                                                       {Big(1.5, 40), "1.5E+40"},
                                                       {Big(-1.5, -40), "-1.5E-40"}};
    for (const auto& [value, text] : texts) {
        EXPECT_EQ(value.ToString(), text);
        EXPECT_EQ(BigDouble::Parse(text).ToString(), text);
    }
    // The mantissa is rounded for the text after the exponent is fixed, so it may show as 10.
    EXPECT_EQ(Big(9.999999999999998, 31).ToString(), "10E+31");
    EXPECT_EQ(BigDouble::Parse("1,234.5"), 1234.5);
    EXPECT_EQ(BigDouble::Parse("2.5e3"), 2500);
    for (const auto value : {BigDouble::PositiveInfinity, BigDouble::NegativeInfinity})
        EXPECT_EQ(BigDouble::Parse(value.ToString()), value);
    for (const char* text : {"", "E5", "1.5E", "seven", "1.5E+4 0"})
        EXPECT_THROW(BigDouble::Parse(text), Kiln::FormatError) << text;
    // One more than the largest 64-bit exponent. The text is well formed, so the error differs
    // from those above.
    EXPECT_THROW(BigDouble::Parse("1E+9223372036854775808"), Kiln::OverflowError);
}

TEST(BigDouble, HasTextsThatSortByExponent) {
    // The exponent comes first, padded to nine digits, so that comparing positive texts compares
    // magnitudes. The mantissa follows with three decimals.
    EXPECT_EQ(Big(1.5, 3).ToStringOrderable(), "000000003Ǝ1.500");
    EXPECT_EQ(Big(-2.25, -4).ToStringOrderable(), "-000000004Ǝ-2.250");
    // Whatever follows a second separator is ignored, while a text without a separator is an
    // IndexError.
    EXPECT_EQ(BigDouble::ParseOrderable("-000000004Ǝ-2.250Ǝx"), Big(-2.25, -4));
    EXPECT_THROW(BigDouble::ParseOrderable("15"), Kiln::IndexError);
}

} // namespace
} // namespace Quorvel
