#include "Tillwick.Core/numbers/PlayerNumbers.h"

#include <gtest/gtest.h>

namespace Quorvel {

TEST(PlayerNumbersTest, DurationsLeaveOutWhatIsNothing) {
    const std::pair<int, const char*> durations[] = {{45, "45m"}, {60, "1h"}, {216, "3h 36m"}, {1440, "24h"}};
    for (const auto& [minutes, text] : durations)
        EXPECT_EQ(PlayerNumbers::Duration(minutes), text);
}

} // namespace Quorvel
