#pragma once

#include "Kiln/base/DateTime.h"
#include "Kiln/streams/Property.h"
#include "Tillwick.General.Consent/policy/PolicyMerger.h"

namespace Quorvel::Tillwick {

class ConsentRunner;
class IConsentSource;

// The step from one policy to the next, and what caused it.
struct PolicyChange {
    AdConsentPolicy Previous;
    AdConsentPolicy Current;
    std::string OriginSource;
    ChangeReason Reason = ChangeReason::InitialLoad;
    Kiln::DateTime OccurredAt;
};

// Knows what partners may do now.
class AdConsentPolicyProvider {
public:
    using Resolution = std::pair<AdConsentPolicy, MergeProvenance>;

    AdConsentPolicyProvider(const std::vector<IConsentSource*>& sources, const ConsentRunner& runner);

    // Has no value until ConsentRunner::CheckConsents has finished.
    Kiln::ReadOnlyProperty<AdConsentPolicy> Policy() const { return _policy; }
    // Sends the policy when Policy gets its first value and after each later answer, even if nothing changes.
    // One answer may send several, because the sources update one after the other.
    Kiln::Stream<Resolution> Resolved() const { return _resolved; }
    Kiln::Stream<PolicyChange> Changes() const;

private:
    Kiln::Stream<Resolution> _resolved;
    Kiln::ReadOnlyProperty<AdConsentPolicy> _policy;
};

} // namespace Quorvel::Tillwick
