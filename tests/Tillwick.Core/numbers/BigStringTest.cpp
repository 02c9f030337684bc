/*
 * Turns large numbers into short texts with a suffix for each step of a thousand. One table covers
 * the digits shown, another the order of the suffixes far beyond the first alphabet.
 */
#include "Tillwick.Core/numbers/BigString.h"

#include "Kiln/base/Error.h"

#include <gtest/gtest.h>

namespace Quorvel {
namespace {

TEST(BigString, ShowsThreeDigitsAndTheSuffix) {
    const auto big = BigDouble::create;
    // The suffix is chosen before rounding: 999960 is 999.96K and becomes 1000K, not 1.00 of the
    // next suffix. "aa" starts at exponent 15 and the doubled letters reach "zz" at 90, so 10^92
    // is 100zz.
    const std::tuple<BigDouble, int, const char*> cases[] = {{0, 2, "0"},
                                                             {0.5, 2, "0.0"},
                                                             {-0.5, 2, "0.0"},
                                                             {BigDouble::NegativeInfinity, 2, "???"},
                                                             {5.5, 2, "5.5"},
                                                             {9.995, 2, "9.99"},
                                                             {12.345, 2, "12.3"},
                                                             {123.45, 2, "123"},
                                                             {1000, 2, "1.00K"},
                                                             {12345, 2, "12.3K"},
                                                             {999960, 2, "1000K"},
                                                             {-2500, 2, "-2.50K"},
                                                             {big(1, 15), 2, "1.00aa"},
                                                             {big(1, 92), 2, "100zz"},
                                                             {big(1, 93), 2, "1.00Aa"},
                                                             {big(1.5, 95), 2, "150Aa"},
                                                             {1000, 3, "1.000K"},
                                                             {12345, 3, "12.35K"}};
    for (const auto& [value, precision, text] : cases)
        EXPECT_EQ(BigString::ToString(value, precision), text);
    EXPECT_THROW(BigString::ToString(1, 1), Kiln::ArgumentError);
}

TEST(BigString, NeverRunsOutOfSuffixes) {
    // From 93 on, the last letter is a small one that changes every three exponents, and the
    // capitals before it count up every 78. Once the capitals are used up, another is added. For
    // 2202: (2202 - 2121) / 3 = 27 = 1 * 26 + 1, so "AB" is followed by "b".
    const std::pair<int, const char*> suffixes[] = {
        {93, "Aa"},    {96, "Ab"},    {168, "Az"},   {174, "Bb"},    {2118, "Zz"},
        {2121, "AAa"}, {2196, "AAz"}, {2202, "ABb"}, {54846, "ZZz"}, {54849, "AAAa"}};
    for (const auto& [exponent, text] : suffixes)
        EXPECT_EQ(BigString::doubleLetterCurrency(exponent), text);
}

} // namespace
} // namespace Quorvel
