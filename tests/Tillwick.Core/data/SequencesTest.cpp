/*
 * Runs the sequence helpers and the enum parser on small literal inputs. Fallbacks are passed as
 * functions, so the tests also show when a default is used. The cases share no state.
 */
#include "Tillwick.Core/data/Sequences.h"

#include "Tillwick.Core/data/ToEnum.h"

#include <gtest/gtest.h>
#include <map>
#include <string>

namespace Quorvel {
namespace {

enum class Season { Spring, Summer };

TEST(Sequences, FindElementsOrTheDefault) {
    const std::vector<int> numbers{1, 2, 3, 4};
    const auto isEven = [](int number) { return number % 2 == 0; };
    // Throws when called: FirstOr must treat a failing predicate as no match and answer with the
    // fallback.
    const auto fails = [](int) -> bool { throw 0; };
    const auto nine = [] { return 9; };
    EXPECT_EQ(RXExt::FirstOr(numbers, isEven, nine), 2);
    EXPECT_EQ(RXExt::LastOr(numbers, isEven, nine), 4);
    EXPECT_EQ(RXExt::LastOr(numbers, nine), 4);
    EXPECT_EQ(RXExt::FirstOr(std::vector<int>(), nine), 9);
    EXPECT_EQ(RXExt::FirstOr(numbers, fails, nine), 9);
    EXPECT_EQ(RXExt::ToSet(std::vector<int>{1, 2, 1}).size(), 2);
}

TEST(Sequences, RepeatEndlessly) {
    const std::vector<int> numbers{1, 2, 3};
    std::vector<int> taken;
    // The cycle has no end, so take must bound it. Start 4 wraps to index 1 (4 mod 3), which holds
    // 2.
    for (const int number : RXExt::InfiniteCycle(numbers, 4) | std::views::take(5))
        taken.push_back(number);
    EXPECT_EQ(taken, (std::vector{2, 3, 1, 2, 3}));
}

TEST(Sequences, RunActionsOnTheirItems) {
    std::vector<int> numbers{1, 2};
    int sum = 0;
    const auto add = [&](int number) { sum += number; };
    // DoEach changes the items before add sees them: 10 + 20. Then come 5, nothing for the empty
    // optional, and the list's size 2: 37.
    RXExt::ForEach(RXExt::DoEach(numbers, [](int& number) { number *= 10; }), add);
    RXExt::ForEach(RXExt::Yield(std::optional(5)), add);
    RXExt::ForEach(RXExt::Yield<int>(std::nullopt), add);
    RXExt::Do(numbers, [&](const auto& all) { sum += static_cast<int>(all.size()); });
    EXPECT_EQ(sum, 37);
}

TEST(Sequences, GetDefaultsWithoutStoringThem) {
    const std::map<std::string, int> prices{{"Corn", 5}};
    // Computes the default from the missing key: "Potatoes" has 8 letters.
    const auto length = [](const std::string& name) { return static_cast<int>(name.size()); };
    EXPECT_EQ(RXExt::GetOr(prices, "Corn", length), 5);
    EXPECT_EQ(RXExt::GetOr(prices, "Potatoes", length), 8);
    EXPECT_EQ(RXExt::GetOrDefault(prices, "Potatoes"), 0);
}

TEST(ToEnum, IsCaseSensitive) {
    EXPECT_EQ(RXExt::ToEnum<Season>("Summer"), Season::Summer);
    EXPECT_THROW(RXExt::ToEnum<Season>("summer"), Kiln::ArgumentError);
    EXPECT_EQ(RXExt::ToEnumOr("summer", Season::Spring), Season::Spring);
}

} // namespace
} // namespace Quorvel
