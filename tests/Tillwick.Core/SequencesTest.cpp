/*
 * Checks small helpers that walk through and look up sequences, and those that turn names into
 * enum values.
 */
#include "Tillwick.Core/Sequences.h"

#include "Tillwick.Core/ToEnum.h"

#include <gtest/gtest.h>
#include <map>
#include <string>
#include <vector>

namespace Quorvel {
namespace {

enum class Season { Spring, Summer };

TEST(Sequences, AreWalkedThroughAndLookedUp) {
    int sum = 0;
    RXExt::ForEach(std::vector{1, 2, 1}, [&](int number) { sum += number; });
    EXPECT_EQ(sum, 4);
    EXPECT_EQ(RXExt::ToSet(std::vector{1, 2, 1}).size(), 2);
    const std::map<std::string, int> prices{{"Corn", 5}};
    EXPECT_EQ(RXExt::GetOrDefault(prices, "Corn"), 5);
    // A missing key gives the default value of the type, here 0.
    EXPECT_EQ(RXExt::GetOrDefault(prices, "Potatoes"), 0);
}

TEST(ToEnum, TakesTheNameInItsLetterCase) {
    EXPECT_EQ(RXExt::ToEnum<Season>("Summer"), Season::Summer);
    EXPECT_THROW(RXExt::ToEnum<Season>("summer"), Kiln::ArgumentError);
    EXPECT_EQ(RXExt::ToEnumOr("summer", Season::Spring), Season::Spring);
    EXPECT_EQ(RXExt::FindEnum<Season>("Summer"), Season::Summer);
    // Only names count: the text "1" is refused although Summer has the value 1.
    EXPECT_EQ(RXExt::FindEnum<Season>("1"), std::nullopt);
}

} // namespace
} // namespace Quorvel
