#include "Tillwick.Game/texts/TimeInWords.h"

#include "Tillwick.Game/texts/KeysAsTexts.h"

#include <gtest/gtest.h>

namespace Quorvel::Tillwick {

TEST(TimeInWordsTest, NamesTheLargestUnitAndTheNextUnlessItIsZero) {
    const std::pair<int, const char*> times[] = {
        {-5, "Time.Seconds 0"},
        {59, "Time.Seconds 59"},
        {3600, "Time.Hours 1"},
        {3659, "Time.Hours 1"},
        {93599, "Time.Together Time.Days 1 Time.Hours 1"},
    };
    for (const auto& [seconds, text] : times)
        EXPECT_EQ(TimeInWords(KeysAsTexts(), seconds), text);
}

} // namespace Quorvel::Tillwick
