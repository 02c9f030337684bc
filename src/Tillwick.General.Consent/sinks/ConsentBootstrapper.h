#pragma once

#include "Tillwick.General.Consent/contracts/IGatedPartnerSdk.h"

#include <vector>

namespace Quorvel::Tillwick {

// Starts the partners who wait for the player's consents, once.
class ConsentBootstrapper {
public:
    explicit ConsentBootstrapper(const std::vector<IGatedPartnerSdk*>& partners) : _partners(partners) {}
    // One that fails stays stopped, and the others start.
    void StartGatedPartners(const AdConsentPolicy& policy);

private:
    const std::vector<IGatedPartnerSdk*>& _partners;
    bool _started = false;
};

} // namespace Quorvel::Tillwick
