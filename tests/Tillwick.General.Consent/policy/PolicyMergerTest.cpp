#include "Tillwick.General.Consent/policy/PolicyMerger.h"

#include <gtest/gtest.h>

namespace Quorvel::Tillwick {

TEST(PolicyMergerTest, TheLastSourceWinsButTheOneWithMostFieldsIsDominant) {
    const PolicyContribution wide{"Wide",
                                  {.AdStorage = true, .Regulation = RegulationType::CCPA},
                                  ConsentMask::AdStorage | ConsentMask::Regulation};
    const PolicyContribution late{"Late", {.Att = true}, ConsentMask::AdStorage};
    const auto& [policy, provenance] = PolicyMerger::Merge({wide, late});
    EXPECT_EQ(policy, AdConsentPolicy{.Regulation = RegulationType::CCPA});
    EXPECT_EQ(provenance.DominantSource, "Wide");
}

TEST(PolicyMergerTest, AmongEqualsTheStricterSourceIsDominantThenTheFirstByName) {
    const AdConsentPolicy yes{.Att = true};
    const std::tuple<std::vector<PolicyContribution>, const char*> cases[] = {
        {{}, "Unknown"},
        {{{"a", yes, ConsentMask::Att}, {"b", {}, ConsentMask::Att}}, "b"},
        {{{"b", yes, ConsentMask::Att}, {"a", yes, ConsentMask::Att}}, "a"},
    };
    for (const auto& [contributions, dominant] : cases)
        EXPECT_EQ(PolicyMerger::Merge(contributions).second.DominantSource, dominant);
}

} // namespace Quorvel::Tillwick
