#pragma once

#include "Tillwick.Game/boot/LoadingManager.h"

namespace Quorvel {
class BaseData;
}

namespace Quorvel::Tillwick {

class ConsentRunner;
class FirebaseAppInitialisationService;
class IAdService;
class IMaxConsentGate;

// The steps of the start that are about the game's partners, and about what the player lets them do.
class PartnerBootSteps {
public:
    PartnerBootSteps(FirebaseAppInitialisationService& analytics, ConsentRunner& consents,
                     const IMaxConsentGate& adConsent, const IAdService& ads, const BaseData& player)
        : _analytics(analytics), _consents(consents), _adConsent(adConsent), _ads(ads), _player(player) {}

    Kiln::Stream<LoadingStatus> DoFirebaseAppInitialisationStep();
    Kiln::Stream<LoadingStatus> SetupConsentRunnerLoadingStep();
    // Waits for as long as the player takes to answer.
    Kiln::Stream<LoadingStatus> CollectConsents();
    // For five seconds at most; who plays without ads shouldn't wait for them.
    Kiln::Stream<LoadingStatus> WaitForAdServiceInitialized();

private:
    FirebaseAppInitialisationService& _analytics;
    ConsentRunner& _consents;
    const IMaxConsentGate& _adConsent;
    const IAdService& _ads;
    const BaseData& _player;
};

} // namespace Quorvel::Tillwick
