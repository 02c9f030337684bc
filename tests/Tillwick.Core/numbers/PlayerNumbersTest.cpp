/*
 * Checks percent texts with two sets of signs.
 */
#include "Tillwick.Core/numbers/PlayerNumbers.h"

#include <gtest/gtest.h>

namespace Quorvel {

TEST(PlayerNumbersTest, PercentSignsFollowTheLanguage) {
    PlayerNumbers::UseSigns(',', "%{0}");
    EXPECT_EQ(PlayerNumbers::Percent(2500), "%2500");
    EXPECT_EQ(PlayerNumbers::Percent(-7.5), "-%7,5");
    // The signs are shared, so later tests need the point back.
    PlayerNumbers::UseSigns('.', "{0}%");
}

} // namespace Quorvel
