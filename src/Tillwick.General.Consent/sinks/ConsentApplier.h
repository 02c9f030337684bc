#pragma once

#include "Kiln/streams/Property.h"
#include "Tillwick.General.Consent/contracts/IConsentSink.h"

#include <utility>
#include <vector>

namespace Quorvel::Tillwick {

class AdConsentPolicyProvider;

// Tells every partner what the player has agreed to, at each answer and stage by stage.
class ConsentApplier {
public:
    ConsentApplier(const AdConsentPolicyProvider& policies, const std::vector<IConsentSink*>& sinks);

    // Every policy that all partners of that stage have taken.
    Kiln::Stream<AdConsentPolicy> WhenAllSinksApplied(ConsentSinkReadiness stage) const;

private:
    void DispatchAll(const AdConsentPolicy& policy, const ConsentWriteContext& context) const;
    // Whether all of them took it. One that fails harms no other.
    bool Dispatch(ConsentSinkReadiness stage, const AdConsentPolicy& policy,
                  const ConsentWriteContext& context) const;

    const std::vector<IConsentSink*>& _sinks;
    const Kiln::Subject<std::pair<ConsentSinkReadiness, AdConsentPolicy>> _stageApplied;
    Kiln::Subscription _following;
};

} // namespace Quorvel::Tillwick
