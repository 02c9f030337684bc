#pragma once

#include "Kiln/streams/Subscription.h"
#include "Tillwick.General.Consent/contracts/IGatedPartnerSdk.h"

#include <vector>

namespace Quorvel::Tillwick {

class ConsentApplier;

// Starts the partners that wait for the player's consents, once those of the stage BeforePartnerInit have got
// them.
class ConsentBootstrapper {
public:
    ConsentBootstrapper(const ConsentApplier& applier, const std::vector<IGatedPartnerSdk*>& partners);

private:
    // A partner that fails stays stopped. The others still start.
    void StartGatedPartners(const AdConsentPolicy& policy);

    const std::vector<IGatedPartnerSdk*>& _partners;
    Kiln::Subscriptions _subscriptions;
};

} // namespace Quorvel::Tillwick
