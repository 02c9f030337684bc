#include "Tillwick.General.Consent/sinks/ConsentApplier.h"

#include "Tillwick.Core/log/NonFatalException.h"
#include "Tillwick.General.Consent/policy/AdConsentPolicyProvider.h"
#include "Tillwick.General.Consent/sinks/ConsentBootstrapper.h"

namespace Quorvel::Tillwick {

ConsentApplier::ConsentApplier(const AdConsentPolicyProvider& policies, ConsentBootstrapper& bootstrapper,
                               const std::vector<IConsentSink*>& sinks)
    : _bootstrapper(bootstrapper), _sinks(sinks),
      _following(policies.Policy().Subscribe([this](const auto& policy) { DispatchAll(policy); })) {}

void ConsentApplier::DispatchAll(const AdConsentPolicy& policy) {
    if (policy.Regulation == RegulationType::InitializationError)
        Debug::LogWarning("[Consents] CMP unavailable (InitializationError) — applying the restricted "
                          "all-denied policy");
    if (Tell(ConsentSinkReadiness::BeforePartnerInit, policy))
        _bootstrapper.StartGatedPartners(policy);
    else
        Debug::LogError("[Consents] one or more BeforePartnerInit sinks failed — gated partner SDKs stay "
                        "stopped until a later policy applies successfully");
    Tell(ConsentSinkReadiness::AfterPartnerInit, policy);
}

bool ConsentApplier::Tell(ConsentSinkReadiness readiness, const AdConsentPolicy& policy) const {
    bool isApplied = true;
    for (IConsentSink* sink : _sinks) {
        if (sink->Readiness() != readiness) continue;
        isApplied &= RunReported("[Consents] sink " + sink->Name() + " threw", [&] { sink->Apply(policy); });
    }
    return isApplied;
}

} // namespace Quorvel::Tillwick
