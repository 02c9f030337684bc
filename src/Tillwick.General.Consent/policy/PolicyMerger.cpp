/*
 * Builds one policy from the parts of the sources and names the source that shaped it most. The
 * fields are copied part by part under each part's mask, so the order of the list decides
 * conflicts. The dominant source is chosen separately by rank, and its name and reason only
 * describe the result.
 */
#include "Tillwick.General.Consent/policy/PolicyMerger.h"

#include <algorithm>
#include <bit>
#include <tuple>

namespace Quorvel::Tillwick {

static constexpr std::pair<unsigned, bool AdConsentPolicy::*> flags[] = {
    {ConsentMask::AdStorage, &AdConsentPolicy::AdStorage},
    {ConsentMask::AdPersonalization, &AdConsentPolicy::AdPersonalization},
    {ConsentMask::AdUserData, &AdConsentPolicy::AdUserData},
    {ConsentMask::AnalyticsStorage, &AdConsentPolicy::AnalyticsStorage},
    {ConsentMask::Att, &AdConsentPolicy::Att},
    {ConsentMask::LimitedDataUse, &AdConsentPolicy::LimitedDataUse},
};

std::pair<AdConsentPolicy, MergeProvenance>
PolicyMerger::Merge(const std::vector<PolicyContribution>& contributions) {
    // The flags start as refused, and the law as RestOfTheWorld, for fields that no source sets.
    AdConsentPolicy policy{.Regulation = RegulationType::RestOfTheWorld};
    for (const auto& [_, partial, mask, reason] : contributions) {
        for (const auto& [bit, flag] : flags)
            if (mask & bit) policy.*flag = partial.*flag;
        if (mask & ConsentMask::Regulation) policy.Regulation = partial.Regulation;
    }
    // The lowest rank wins. Under CCPA, OneTrustCmp sets six fields and Att one, so -6 beats -1
    // and OneTrustCmp is named. Without contributions, the source stays "Unknown".
    const auto dominant = std::ranges::min_element(contributions, ShouldPreferAsDominant);
    if (dominant == contributions.end()) return {policy, {}};
    return {policy, {dominant->SourceName, dominant->Reason}};
}

int PolicyMerger::CountGrantedFlagsInMask(const PolicyContribution& contribution) {
    // Flags outside the mask don't count, even if they are true in Partial.
    return static_cast<int>(std::ranges::count_if(flags, [&](const auto& flag) {
        return (contribution.Mask & flag.first) && contribution.Partial.*flag.second;
    }));
}

// Prefers the part with more fields, then the one that grants less, then the first by name.
bool PolicyMerger::ShouldPreferAsDominant(const PolicyContribution& candidate,
                                          const PolicyContribution& current) {
    const auto rank = [](const PolicyContribution& contribution) {
        return std::tuple(-std::popcount(contribution.Mask), CountGrantedFlagsInMask(contribution),
                          contribution.SourceName);
    };
    return rank(candidate) < rank(current);
}

} // namespace Quorvel::Tillwick
