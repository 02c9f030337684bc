#pragma once

#include "Tillwick.Game/boot/LoadingManager.h"

namespace Quorvel::Tillwick {

class IAdService;
class LocalAdNetwork;
class MaxConsentSink;

// The steps of the start that get the ads going.
class AdBootSteps {
public:
    AdBootSteps(IAdService& ads, const LocalAdNetwork& network, MaxConsentSink& consent)
        : _ads(ads), _network(network), _consent(consent) {}

    // Test ads need nobody's consent. A partner's network waits for it.
    LoadingStatus StartTestAds();
    // For five seconds at most; who plays without ads shouldn't wait for them.
    Kiln::Stream<LoadingStatus> WaitForAds();

private:
    IAdService& _ads;
    const LocalAdNetwork& _network;
    MaxConsentSink& _consent;
};

} // namespace Quorvel::Tillwick
