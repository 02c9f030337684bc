#include "Tillwick.Game/offers/coupons/campaigns/RequirementEvaluator.h"

#include <gtest/gtest.h>

namespace Quorvel::Tillwick {

using enum RequirementType;
using enum RequirementOperator;
using enum RequirementResult;

TEST(RequirementEvaluatorTest, ComparesWhatIsKnownOfThePlayer) {
    const PlayerFacts newcomer{.PlayerLevel = 7, .Purchases = 3};
    const PlayerFacts known{.PlayerLevel = 7, .Segment = "whale", .DaysSinceFirstSession = 5};
    const struct {
        OfferRequirement requirement;
        RequirementResult forNewcomer;
        RequirementResult forKnown;
    } cases[] = {
        {{PlayerLevel, GreaterOrEqual, {" 7 ", "99"}}, Pass, Pass}, // only In uses more than the first value
        {{PlayerLevel, GreaterOrEqual, {"8", "1"}}, Fail, Fail},
        {{PlayerLevel, LessOrEqual, {"7.0"}}, Fail, Fail},
        {{PlayerLevel, Equal, {}}, Fail, Fail},
        {{Purchases, In, {"a", "3"}}, Pass, Fail},
        {{Purchases, NotEqual, {"3"}}, Fail, Pass},
        {{DaysSinceFirstSession, LessOrEqual, {"5"}}, Unknown, Pass},
        {{DaysSinceFirstSession, LessOrEqual, {"x"}}, Fail, Fail},
        {{Segment, Equal, {"whale"}}, Unknown, Pass},
        {{Segment, NotEqual, {"whale"}}, Unknown, Fail},
        {{Segment, In, {"minnow", "Whale"}}, Unknown, Fail},
        {{Segment, GreaterOrEqual, {"whale"}}, Fail, Fail},
    };
    int row = 0;
    for (const auto& [requirement, forNewcomer, forKnown] : cases) {
        EXPECT_EQ(RequirementEvaluator::EvaluateOne(requirement, newcomer), forNewcomer) << row;
        EXPECT_EQ(RequirementEvaluator::EvaluateOne(requirement, known), forKnown) << row++;
    }
}

TEST(RequirementEvaluatorTest, AFailedRequirementOutweighsUnknownOnes) {
    const OfferRequirement days{DaysSinceFirstSession, GreaterOrEqual, {"2"}};
    const OfferRequirement level{PlayerLevel, GreaterOrEqual, {"10"}};
    EXPECT_EQ(RequirementEvaluator::Evaluate({}, {}), Pass);
    EXPECT_EQ(RequirementEvaluator::Evaluate({days, level}, {.PlayerLevel = 5}), Fail);
    EXPECT_EQ(RequirementEvaluator::Evaluate({days, level}, {.PlayerLevel = 12}), Unknown);
}

} // namespace Quorvel::Tillwick
