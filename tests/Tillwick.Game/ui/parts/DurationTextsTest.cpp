#include "Tillwick.Game/ui/parts/DurationTexts.h"

#include <gtest/gtest.h>

namespace Quorvel::Tillwick {

TEST(DurationTextsTest, OmitLeadingZeroUnits) {
    const std::pair<float, const char*> seconds[] = {{-5, "0s "},         {0, "0s "},
                                                     {59.9F, "59s "},     {60, "1m 0s "},
                                                     {3605, "1h 0m 5s "}, {90'061, "25h 1m 1s "}};
    for (const auto& [duration, text] : seconds)
        EXPECT_EQ(formatSeconds(duration), text);
}

} // namespace Quorvel::Tillwick
