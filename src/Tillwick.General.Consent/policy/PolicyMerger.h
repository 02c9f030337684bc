#pragma once

#include "Tillwick.General.Consent/policy/PolicyContribution.h"

#include <utility>
#include <vector>

namespace Quorvel::Tillwick {

// Who has had most to say about a policy, and why.
struct MergeProvenance {
    std::string DominantSource = "Unknown";
    ChangeReason Reason = ChangeReason::InitialLoad;
};

// Makes the one policy for all partners out of what each source knows.
class PolicyMerger {
public:
    // Where two sources speak of the same field, the later one counts.
    static std::pair<AdConsentPolicy, MergeProvenance>
    Merge(const std::vector<PolicyContribution>& contributions);

private:
    static int CountGrantedFlagsInMask(const PolicyContribution& contribution);
    static bool ShouldPreferAsDominant(const PolicyContribution& candidate,
                                       const PolicyContribution& current);
};

} // namespace Quorvel::Tillwick
