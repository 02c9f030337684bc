#pragma once

#include "Kiln/streams/Property.h"
#include "Tillwick.General.Consent/contracts/IConsentSink.h"

#include <utility>
#include <vector>

namespace Quorvel::Tillwick {

class AdConsentPolicyProvider;

// Passes the policy to all partners, stage by stage: at each start of the game, and whenever the player has
// answered again.
class ConsentApplier {
public:
    ConsentApplier(const AdConsentPolicyProvider& policies, const std::vector<IConsentSink*>& sinks);

    // Sends every policy that all partners of that stage have taken.
    Kiln::Stream<AdConsentPolicy> WhenAllSinksApplied(ConsentSinkReadiness stage) const;

private:
    void DispatchAll(const AdConsentPolicy& policy, const ConsentWriteContext& context) const;
    // Returns whether all of them took it. An error in one doesn't affect the others.
    bool Dispatch(ConsentSinkReadiness stage, const AdConsentPolicy& policy,
                  const ConsentWriteContext& context) const;

    const std::vector<IConsentSink*>& _sinks;
    const Kiln::Subject<std::pair<ConsentSinkReadiness, AdConsentPolicy>> _stageApplied;
    Kiln::Subscription _following;
};

} // namespace Quorvel::Tillwick
