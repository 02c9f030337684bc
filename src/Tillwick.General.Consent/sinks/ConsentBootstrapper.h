#pragma once

#include "Kiln/streams/Subscription.h"
#include "Tillwick.General.Consent/contracts/IGatedPartnerSdk.h"

#include <vector>

namespace Quorvel::Tillwick {

class ConsentApplier;

// Starts the partners who wait for the player's consents, once those who must know them before do.
class ConsentBootstrapper {
public:
    ConsentBootstrapper(const ConsentApplier& applier, const std::vector<IGatedPartnerSdk*>& partners);

private:
    // One that fails stays stopped, and the others start.
    void StartGatedPartners(const AdConsentPolicy& policy);

    const std::vector<IGatedPartnerSdk*>& _partners;
    Kiln::Subscriptions _subscriptions;
};

} // namespace Quorvel::Tillwick
