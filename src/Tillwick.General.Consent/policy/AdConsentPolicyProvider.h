#pragma once

#include "Kiln/base/DateTime.h"
#include "Kiln/streams/Property.h"
#include "Tillwick.General.Consent/policy/PolicyMerger.h"

namespace Quorvel::Tillwick {

class ConsentRunner;
class IConsentSource;

// How a policy has come to differ from the one before.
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

    // There is none before the player was asked.
    Kiln::ReadOnlyProperty<AdConsentPolicy> Policy() const { return _policy; }
    // Each answer of the player from now on, also one that changes nothing. While the sources follow it one
    // after the other, there may be several.
    Kiln::Stream<Resolution> Resolved() const { return _resolved; }
    Kiln::Stream<PolicyChange> Changes() const;

private:
    Kiln::Stream<Resolution> _resolved;
    Kiln::ReadOnlyProperty<AdConsentPolicy> _policy;
};

} // namespace Quorvel::Tillwick
