#pragma once

#include "Tillwick.General.Consent/core/ChangeReason.h"
#include "Tillwick.General.Consent/policy/AdConsentPolicy.h"

#include <string>

namespace Quorvel::Tillwick {

// The fields of a policy, as bit flags.
namespace ConsentMask {
enum : unsigned {
    None = 0,
    AdStorage = 1,
    AdPersonalization = 2,
    AdUserData = 4,
    AnalyticsStorage = 8,
    Att = 16,
    LimitedDataUse = 32,
    Regulation = 64,
    Answers = AdStorage | AdPersonalization | AdUserData | AnalyticsStorage | Regulation,
};
}

// One source's part of the policy.
struct PolicyContribution {
    std::string SourceName = {};
    AdConsentPolicy Partial = {};
    unsigned Mask = ConsentMask::None; // fields that the source sets
    ChangeReason Reason = ChangeReason::InitialLoad;
};

} // namespace Quorvel::Tillwick
