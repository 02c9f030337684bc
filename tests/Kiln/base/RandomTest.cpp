#include "Kiln/base/Random.h"

#include <gtest/gtest.h>
#include <regex>
#include <set>

using namespace Kiln;

TEST(Random, StaysInItsRangesAndReachesAllOfThem) {
    Random random(7);
    Random same(7);
    std::set<int> numbers;
    double sum = 0;
    for (int i = 0; i < 10'000; ++i) {
        numbers.insert(random.Next(-2, 3));
        same.Next(-2, 3);
        const double part = random.NextDouble();
        EXPECT_EQ(part, same.NextDouble());
        EXPECT_TRUE(part >= 0 && part < 1);
        sum += part;
        const auto point = random.InsideUnitCircle();
        EXPECT_EQ(point, same.InsideUnitCircle());
        EXPECT_LE(point.Length(), 1);
    }
    EXPECT_EQ(numbers, (std::set{-2, -1, 0, 1, 2}));
    EXPECT_NEAR(sum / 10'000, 0.5, 0.02);
    EXPECT_EQ(random.Next(4, 4), 4);
}

TEST(Random, GuidsAreValidAndDiffer) {
    const std::regex form("[0-9a-f]{8}-[0-9a-f]{4}-4[0-9a-f]{3}-[89ab][0-9a-f]{3}-[0-9a-f]{12}");
    EXPECT_TRUE(std::regex_match(NewGuid(), form));
    EXPECT_NE(NewGuid(), NewGuid());
}
