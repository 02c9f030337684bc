#pragma once

#include "Tillwick.General.Consent/policy/PolicyContribution.h"

#include <utility>
#include <vector>

namespace Quorvel::Tillwick {

// The source that sets the most fields of a policy, and why it sent them.
struct MergeProvenance {
    std::string DominantSource = "Unknown";
    ChangeReason Reason = ChangeReason::InitialLoad;
};

// Merges the parts of all sources into the one policy for all partners.
class PolicyMerger {
public:
    // If two sources set the same field, the later one wins.
    static std::pair<AdConsentPolicy, MergeProvenance>
    Merge(const std::vector<PolicyContribution>& contributions);

private:
    static int CountGrantedFlagsInMask(const PolicyContribution& contribution);
    static bool ShouldPreferAsDominant(const PolicyContribution& candidate,
                                       const PolicyContribution& current);
};

} // namespace Quorvel::Tillwick
