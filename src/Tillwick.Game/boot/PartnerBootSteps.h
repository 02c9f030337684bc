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

// The loading steps that start the game's partners and ask for the player's consents.
class PartnerBootSteps {
public:
    PartnerBootSteps(FirebaseAppInitialisationService& analytics, ConsentRunner& consents,
                     const IMaxConsentGate& adConsent, const IAdService& ads, const BaseData& player)
        : _analytics(analytics), _consents(consents), _adConsent(adConsent), _ads(ads), _player(player) {}

    Kiln::Stream<LoadingStatus> DoFirebaseAppInitialisationStep();
    Kiln::Stream<LoadingStatus> SetupConsentRunnerLoadingStep();
    // Waits for as long as the player takes to answer.
    Kiln::Stream<LoadingStatus> CollectConsents();
    // Waits for five seconds at most, and not at all if the ad service wasn't started.
    Kiln::Stream<LoadingStatus> WaitForAdServiceInitialized();

private:
    FirebaseAppInitialisationService& _analytics;
    ConsentRunner& _consents;
    const IMaxConsentGate& _adConsent;
    const IAdService& _ads;
    const BaseData& _player;
};

} // namespace Quorvel::Tillwick
