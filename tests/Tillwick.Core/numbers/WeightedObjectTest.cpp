/*
 * Draws from weighted lists and compares the counts with the expected shares, with margins wide
 * enough for chance.
 */
#include "Tillwick.Core/numbers/WeightedObject.h"

#include <gtest/gtest.h>
#include <map>
#include <string>

namespace Quorvel {
namespace {

using Crops = std::vector<WeightedObject<std::string>>;

TEST(WeightedObject, IsDrawnInProportionToItsWeight) {
    std::map<std::string, int> draws;
    for (int i = 0; i < 20000; ++i)
        ++draws[WeightedObjecExt::AllotObject(Crops{{"Corn", 1}, {"Weeds", 0}, {"Cows", 3}, {"Rats", -2}})];
    EXPECT_EQ(draws.size(), 2);
    EXPECT_NEAR(draws["Cows"], 15000, 500);
}

TEST(WeightedObject, PositionsAreSharedByWeight) {
    // Corn covers 0 up to 2 and Cows 2 up to 4. The end itself goes to Cows, because Weeds has no
    // width.
    const Crops crops{{"Corn", 2}, {"Cows", 2}, {"Weeds", 0}};
    EXPECT_EQ(WeightedObjecExt::ObjectAt(crops, 1.9), "Corn");
    EXPECT_EQ(WeightedObjecExt::ObjectAt(crops, 2), "Cows");
    EXPECT_EQ(WeightedObjecExt::ObjectAt(crops, 4), "Cows"); // rounding may lead to this position
    EXPECT_THROW(WeightedObjecExt::AllotObject(Crops{{"Weeds", 0}}), Kiln::InvalidOperationError);
}

TEST(WeightedObject, IsQueuedOnlyOnceEvenIfListedTwice) {
    int cornFirst = 0;
    for (int i = 0; i < 6000; ++i) {
        const auto queue =
            WeightedObjecExt::AllotQueue(Crops{{"Corn", 1}, {"Weeds", 0}, {"Corn", 1}, {"Cows", 1}});
        ASSERT_EQ(queue.size(), 2);
        ASSERT_NE(queue[0], queue[1]);
        cornFirst += queue[0] == "Corn";
    }
    // Both Corn entries count for the first place: 2 of 3 shares, or 4000 of 6000.
    EXPECT_NEAR(cornFirst, 4000, 300);
}

} // namespace
} // namespace Quorvel
