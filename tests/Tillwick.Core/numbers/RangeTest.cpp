/*
 * Checks ranges with both bounds included, and the combining of conditions.
 */
#include "Tillwick.Core/numbers/Range.h"

#include "Tillwick.Core/log/L.h"

#include <gtest/gtest.h>

namespace Quorvel {
namespace {

TEST(Range, HoldsItsBoundsAndNothingWhenTheyAreSwapped) {
    // With its bounds swapped, a range is invalid: it holds no value, not even itself, and no
    // other range holds it.
    const Range<int> wide{1, 5}, narrow{2, 4}, swapped{5, 2};
    EXPECT_TRUE(wide.ContainsValue(1) && wide.ContainsValue(5) && !wide.ContainsValue(6));
    EXPECT_TRUE(narrow.IsInsideRange(wide) && wide.ContainsRange(narrow) && !wide.IsInsideRange(narrow));
    EXPECT_FALSE(swapped.IsValid() || swapped.ContainsValue(4) || swapped.ContainsRange(swapped) ||
                 wide.ContainsRange(swapped));
    EXPECT_EQ((Range<int>{10, 20}.ToString()), "[10 - 20]");
}

TEST(L, SkipsTheSecondConditionWhenTheFirstDecides) {
    const auto yes = [](int) { return true; };
    const auto no = [](int) { return false; };
    // Throws if asked, so the test fails unless the first condition alone decides the result.
    const auto unasked = [](int) -> bool { throw 0; };
    EXPECT_FALSE(L::And(no, unasked)(1));
    EXPECT_TRUE(L::Or(yes, unasked)(1));
    EXPECT_TRUE(L::And(yes, yes)(1) && !L::Or(no, no)(1));
}

} // namespace
} // namespace Quorvel
