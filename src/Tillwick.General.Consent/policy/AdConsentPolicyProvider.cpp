/*
 * Joins the contributions of the sources into one policy, keeps the latest as a value, and reports
 * the steps between policies. The value and the steps both come from _resolved, which is shared so
 * that they rest on the same merge.
 */
#include "Tillwick.General.Consent/policy/AdConsentPolicyProvider.h"

#include "Kiln/engine/Engine.h"
#include "Kiln/streams/CombineLatest.h"
#include "Tillwick.General.Consent/ConsentRunner.h"
#include "Tillwick.General.Consent/contracts/IConsentSource.h"

namespace Quorvel::Tillwick {

AdConsentPolicyProvider::AdConsentPolicyProvider(const std::vector<IConsentSource*>& sources,
                                                 const ConsentRunner& runner) {
    std::vector<Kiln::Stream<PolicyContribution>> contributions;
    for (const IConsentSource* source : sources)
        contributions.push_back(source->Contributions(runner.ConsentInfo()));
    _resolved = Kiln::CombineLatest(contributions).Map(PolicyMerger::Merge).Share();
    _policy = _resolved.Map([](const Resolution& merged) { return merged.first; }).ToProperty();
}

// The first policy has nothing before it and so yields no change. Previous and Current can be
// equal, because answers that alter nothing are sent too.
Kiln::Stream<PolicyChange> AdConsentPolicyProvider::Changes() const {
    return _resolved.Pairwise([](const Resolution& previous, const Resolution& current) {
        const auto& [source, reason] = current.second;
        return PolicyChange{previous.first, current.first, source, reason,
                            Kiln::Engine::Current().clock.UtcNow()};
    });
}

} // namespace Quorvel::Tillwick
