#pragma once

#include "Tillwick.General.Consent/ConsentRunner.h"
#include "Tillwick.General.Consent/policy/PolicyMerger.h"

namespace Quorvel::Tillwick {

// Knows what partners may do now.
class AdConsentPolicyProvider {
public:
    explicit AdConsentPolicyProvider(const ConsentRunner& runner) {
        _merging = runner.ConsentInfo().Subscribe([policy = _policy](const Tillwick::ConsentInfo& info) {
            policy.SetAndNotify(PolicyMerger::Merge(info));
        });
    }

    // There is none before the player was asked. From then on it tells of every answer, also of one that
    // changes nothing.
    Kiln::ReadOnlyProperty<AdConsentPolicy> Policy() const { return _policy; }

private:
    const Kiln::Property<AdConsentPolicy> _policy = Kiln::Property<AdConsentPolicy>::Unset();
    Kiln::Subscription _merging;
};

} // namespace Quorvel::Tillwick
