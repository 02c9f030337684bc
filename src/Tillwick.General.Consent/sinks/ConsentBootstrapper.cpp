/*
 * Waits for the first policy that the whole stage BeforePartnerInit has taken, then starts the
 * gated partners one by one. Later policies start nothing, because only the first is awaited.
 */
#include "Tillwick.General.Consent/sinks/ConsentBootstrapper.h"

#include "Tillwick.Core/log/NonFatalException.h"
#include "Tillwick.General.Consent/sinks/ConsentApplier.h"

namespace Quorvel::Tillwick {

ConsentBootstrapper::ConsentBootstrapper(const ConsentApplier& applier,
                                         const std::vector<IGatedPartnerSdk*>& partners)
    : _partners(partners) {
    _subscriptions.Add(applier.WhenAllSinksApplied(ConsentSinkReadiness::BeforePartnerInit)
                           .First()
                           .Subscribe([this](const AdConsentPolicy& policy) { StartGatedPartners(policy); }));
}

void ConsentBootstrapper::StartGatedPartners(const AdConsentPolicy& policy) {
    for (IGatedPartnerSdk* partner : _partners) {
        // The handler may run long after the loop, so it holds its own copy of the name.
        // Rethrowing lets RunReported treat a late error like one thrown directly by StartWith.
        const auto fail = [name = partner->Name()](const std::exception_ptr& error) {
            RunReported("[Consents] gated start failed for " + name, [&] { std::rethrow_exception(error); });
        };
        RunReported("[Consents] gated start threw synchronously for " + partner->Name(),
                    [&] { _subscriptions.Add(partner->StartWith(policy).Subscribe([](bool) {}, fail)); });
    }
}

} // namespace Quorvel::Tillwick
