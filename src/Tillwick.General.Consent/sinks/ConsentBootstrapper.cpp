#include "Tillwick.General.Consent/sinks/ConsentBootstrapper.h"

#include "Tillwick.Core/log/NonFatalException.h"

namespace Quorvel::Tillwick {

void ConsentBootstrapper::StartGatedPartners(const AdConsentPolicy& policy) {
    if (std::exchange(_started, true)) return;
    for (IGatedPartnerSdk* partner : _partners)
        RunReported("[Consents] gated start failed for " + partner->Name(),
                    [&] { partner->StartWith(policy); });
}

} // namespace Quorvel::Tillwick
