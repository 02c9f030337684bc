#pragma once

#include "Kiln/streams/Subscription.h"
#include "Tillwick.General.Consent/contracts/IConsentSink.h"

#include <vector>

namespace Quorvel::Tillwick {

class AdConsentPolicyProvider;
class ConsentBootstrapper;

// Tells every partner what the player has agreed to, at each answer. In between it has those started who wait
// for it.
class ConsentApplier {
public:
    ConsentApplier(const AdConsentPolicyProvider& policies, ConsentBootstrapper& bootstrapper,
                   const std::vector<IConsentSink*>& sinks);

private:
    void DispatchAll(const AdConsentPolicy& policy);
    // Whether all of them took it. One that fails harms no other.
    bool Tell(ConsentSinkReadiness readiness, const AdConsentPolicy& policy) const;

    ConsentBootstrapper& _bootstrapper;
    const std::vector<IConsentSink*>& _sinks;
    Kiln::Subscription _following;
};

} // namespace Quorvel::Tillwick
