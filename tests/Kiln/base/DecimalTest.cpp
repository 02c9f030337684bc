/*
 * Reads, writes and compares decimals, whose trailing zeros survive in the text but don't count in
 * comparisons.
 */
#include "Kiln/base/Decimal.h"

#include "Kiln/base/Error.h"

#include <gtest/gtest.h>

using namespace Kiln;

TEST(Decimal, KeepsItsDecimalsAndComparesByValue) {
    for (const auto* text : {"4.90", "0", "-0.05", "120", "0.000000000000000001", "-9223372036854775808"})
        EXPECT_EQ(Decimal::Parse(text).ToString(), text);
    EXPECT_EQ(Decimal::Parse(" .5 ").ToString(), "0.5");
    // Both are 4.9: 490 with two decimals and 49 with one.
    EXPECT_EQ(Decimal(490, 2), Decimal(49, 1));
    EXPECT_LT(Decimal(-1), Decimal(5, 18));
    EXPECT_EQ(Decimal(499, 2).ToDouble(), 4.99);
    // The last text has one decimal more than the smallest number accepted above.
    for (const auto* text :
         {"", ".", ".-5", "1.2.3", "1e5", "4,99", "99999999999999999999", "0.0000000000000000001"})
        EXPECT_THROW(Decimal::Parse(text), FormatError) << text;
}
