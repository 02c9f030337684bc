/*
 * Hands each resolved policy to the sinks, one readiness stage after the other, and announces the
 * stages that succeeded. Other classes wait for such an announcement before they go on, so a stage
 * in which a sink failed stays silent.
 */
#include "Tillwick.General.Consent/sinks/ConsentApplier.h"

#include "Kiln/base/EnumText.h"
#include "Tillwick.Core/log/NonFatalException.h"
#include "Tillwick.General.Consent/policy/AdConsentPolicyProvider.h"

namespace Quorvel::Tillwick {

// _following is declared after _stageApplied and so is set up after it. A policy that arrives
// during Subscribe can then already be published. The list of sinks is held by reference and must
// outlive this object.
ConsentApplier::ConsentApplier(const AdConsentPolicyProvider& policies,
                               const std::vector<IConsentSink*>& sinks)
    : _sinks(sinks), _following(policies.Resolved().Subscribe([this](const auto& merged) {
          const auto& [policy, provenance] = merged;
          DispatchAll(policy, {provenance.Reason});
      })) {}

Kiln::Stream<AdConsentPolicy> ConsentApplier::WhenAllSinksApplied(ConsentSinkReadiness stage) const {
    return _stageApplied.Filter([stage](const auto& applied) { return applied.first == stage; })
        .Map([](const auto& applied) { return applied.second; });
}

void ConsentApplier::DispatchAll(const AdConsentPolicy& policy, const ConsentWriteContext& context) const {
    // An unknown law only causes a warning. The policy still goes to the sinks, so that they learn
    // of the refusals.
    if (policy.Regulation == RegulationType::InitializationError)
        Debug::LogWarning("[Consents] CMP unavailable (InitializationError) — applying the restricted "
                          "all-denied policy");
    // A failed stage doesn't stop the next one. A stage without sinks counts as applied.
    for (const auto stage : Kiln::EnumValues<ConsentSinkReadiness>()) {
        if (Dispatch(stage, policy, context))
            _stageApplied.Publish({stage, policy});
        else if (stage == ConsentSinkReadiness::BeforePartnerInit)
            Debug::LogError("[Consents] one or more BeforePartnerInit sinks failed — gated partner SDKs stay "
                            "stopped until a later policy applies successfully");
    }
}

bool ConsentApplier::Dispatch(ConsentSinkReadiness stage, const AdConsentPolicy& policy,
                              const ConsentWriteContext& context) const {
    bool isApplied = true;
    for (IConsentSink* sink : _sinks) {
        if (sink->Readiness() != stage) continue;
        // With &=, the call runs even if isApplied is already false. If the second of three sinks
        // throws, the third still gets the policy, and the result is false.
        isApplied &=
            RunReported("[Consents] sink " + sink->Name() + " threw", [&] { sink->Apply(policy, context); });
    }
    return isApplied;
}

} // namespace Quorvel::Tillwick
