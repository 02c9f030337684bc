/*
 * Writes numbers as text, with and without a format, and reads them back in strict forms. Text
 * that isn't a number gives a FormatError, and a number too large for its type an OverflowError;
 * TryParse returns nothing in both cases. The tables hold borderline cases, where rounding,
 * precision or the choice of notation changes.
 */
#include "Kiln/base/NumberText.h"

#include "Kiln/base/Error.h"

#include <gtest/gtest.h>
#include <limits>
#include <vector>

using namespace Kiln;

namespace {

constexpr double infinity = std::numeric_limits<double>::infinity();

// Expects the same refusal from both ways of reading: Parse throws the given error, TryParse
// returns nothing.
template <class T, class ErrorType> void ExpectError(std::vector<std::string> texts) {
    for (const auto& text : texts) {
        EXPECT_THROW(Parse<T>(text), ErrorType) << text;
        EXPECT_EQ(TryParse<T>(text), std::nullopt) << text;
    }
}

} // namespace

TEST(NumberText, WritesNumbersWithoutAFormat) {
    // Doubles get up to 15 significant digits, so 0.1 + 0.2 loses its tiny error and
    // 999999999999999.9 rounds up to 1E+15. Small numbers change to an exponent between 0.00015
    // and 0.00001.
    const std::vector<std::pair<double, std::string>> cases = {
        {0, "0"},
        {-0.0, "0"},
        {1234, "1234"},
        {-0.1, "-0.1"},
        {0.1 + 0.2, "0.3"},
        {0.00015, "0.00015"},
        {1e-5, "1E-05"},
        {1.5e20, "1.5E+20"},
        {123456789012345, "123456789012345"},
        {999999999999999.9, "1E+15"},
        {-1.7976931348623157e308, "-1.79769313486232E+308"},
        {5e-324, "4.94065645841247E-324"},
        {infinity, "Infinity"}};
    for (const auto& [value, text] : cases)
        EXPECT_EQ(NumberText(value), text);
    // A float has its own precision of 7 digits. Written as a double, this one would show the
    // digits 0.100000001490116.
    EXPECT_EQ(NumberText(0.1F), "0.1");
    EXPECT_EQ(NumberText(16777216.0F), "1.677722E+07");
}

TEST(NumberText, WritesNumbersInAGivenFormat) {
    struct Case {
        double value;
        const char* format;
        const char* text;
    };
    // G counts significant digits, so 150 needs an exponent with G2, while F counts decimals.
    // Rounding can add a digit, as 99.96 becomes 100.0, and a negative number that rounds to zero
    // loses its sign. In patterns, 0 stands for a required digit and # for an optional one.
    const std::vector<Case> cases = {{1.5, "G2", "1.5"},
                                     {12.34, "G2", "12"},
                                     {150, "G2", "1.5E+02"},
                                     {2.345, "F2", "2.35"},
                                     {12, "F2", "12.00"},
                                     {0.05, "F1", "0.1"},
                                     {-0.04, "F1", "0.0"},
                                     {0.6, "F0", "1"},
                                     {99.96, "F1", "100.0"},
                                     {0.004, "F2", "0.00"},
                                     {7, "00", "07"},
                                     {123, "00", "123"},
                                     {0, "00", "00"},
                                     {2.5, "0.#", "2.5"},
                                     {5, "0.#", "5"},
                                     {0.06, "0.#", "0.1"},
                                     {1e20, "0", "100000000000000000000"},
                                     {0.05, "0.####", "0.05"},
                                     {-2.25, "0.000", "-2.250"},
                                     {1.5, "0.0##", "1.5"}};
    for (const auto& [value, format, text] : cases)
        EXPECT_EQ(NumberText(value, format), text) << format;

    // D sets the least number of digits, and the sign doesn't count as one.
    EXPECT_EQ(NumberText(std::int64_t{-7}, "D2"), "-07");
    EXPECT_EQ(NumberText(std::int64_t{7}, "F1"), "7.0");
    // Shows that whole numbers keep all 19 digits here, which a detour through double would lose.
    EXPECT_EQ(NumberText(std::numeric_limits<std::int64_t>::min(), "G"), "-9223372036854775808");
    // D2 is valid for the integer above, but not for a double.
    for (const auto* format : {"D2", "Q", "F", "Fx", "0x", "0.#0", "#"})
        EXPECT_THROW(NumberText(1.5, format), FormatError) << format;
}

TEST(NumberText, ReadsNumbers) {
    EXPECT_EQ(Parse<int>(" +12\t"), 12);
    EXPECT_EQ(Parse<std::int64_t>("-9223372036854775808"), std::numeric_limits<std::int64_t>::min());
    EXPECT_EQ(Parse<double>("1,000.5"), 1000.5);
    // Commas are skipped as separators of thousands wherever they stand in the whole part, so this
    // isn't one and a half.
    EXPECT_EQ(Parse<float>("1,5"), 15);
    EXPECT_EQ(Parse<double>(" -.5e2 "), -50);
    EXPECT_EQ(Parse<double>("+5."), 5);
    // Too small a number becomes 0 without an error, unlike too large a one.
    EXPECT_EQ(Parse<double>("1e-400"), 0);
    EXPECT_EQ(Parse<double>("5e-324"), std::numeric_limits<double>::denorm_min());
    EXPECT_EQ(Parse<double>("Infinity"), infinity);
    EXPECT_TRUE(Parse<bool>(" TRUE "));
    EXPECT_FALSE(Parse<bool>("False"));

    // Unlike floating-point numbers, integers take no commas.
    ExpectError<int, FormatError>({"", " ", "+", "-", "+-5", "--5", "1.0", "1,000", "12a", "0x10", "1 2"});
    // Each is one step beyond the range of int.
    ExpectError<int, OverflowError>({"2147483648", "-2147483649"});
    ExpectError<std::int64_t, OverflowError>({"9223372036854775808"});
    // A comma is refused at the start, after the decimal point and in the exponent. Infinity must
    // be written out.
    ExpectError<double, FormatError>(
        {"", "-", ".", ",5", "1.5,0", "1e", "1e5,0", "inf", "nan", "0x1p3", "+-1", "1 2"});
    ExpectError<double, OverflowError>({"1e999", "-1e999"});
    // This would fit into a double, but the largest float is about 3.4e38.
    ExpectError<float, OverflowError>({"1e39"});
    ExpectError<bool, FormatError>({"", "1", "yes"});
}
