#include "Tillwick.Game/ui/parts/DurationTexts.h"

#include <gtest/gtest.h>

namespace Quorvel::Tillwick {

TEST(DurationTextsTest, LeaveOutWhatIsZeroInFront) {
    const std::pair<float, const char*> seconds[] = {{-5, "0s "},         {0, "0s "},
                                                     {59.9F, "59s "},     {60, "1m 0s "},
                                                     {3605, "1h 0m 5s "}, {90'061, "25h 1m 1s "}};
    for (const auto& [duration, text] : seconds)
        EXPECT_EQ(formatSeconds(duration), text);

    const std::pair<float, const char*> minutes[] = {
        {-5, ""}, {0.5F, ""}, {45, "45min"}, {60, "1h 0min"}, {90, "1h 30min"}};
    for (const auto& [duration, text] : minutes)
        EXPECT_EQ(formatMinutes(duration), text);
}

} // namespace Quorvel::Tillwick
