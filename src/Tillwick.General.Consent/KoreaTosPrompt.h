#pragma once

#include "Kiln/tasks/Task.h"
#include "Tillwick.General.Consent/core/ConsentInfo.h"

namespace Quorvel {
class GameInstantiator;
class IPlayerPrefs;
} // namespace Quorvel

namespace Quorvel::Tillwick {

// Asks Korean players to agree to the terms one by one, and saves the answers.
class KoreaTosPrompt {
public:
    using Answers = ConsentAnswers<KoreaConsentResults>;

    KoreaTosPrompt(IPlayerPrefs& preferences, const GameInstantiator& instantiator)
        : _preferences(preferences), _instantiator(instantiator) {}

    // Only asks players who haven't agreed to all required terms.
    Kiln::Task<ConsentInfo::KoreaTerms> CheckKoreaConsents();
    // Shows the terms. Sends the player's answers once they are saved.
    Kiln::Stream<ConsentInfo::KoreaTerms> RequestKoreaTosPopup();

    // Whether all required terms are accepted. Only the one about ads is optional.
    static bool EnoughKoreanTosActivated(const Answers& answers);

private:
    Answers GetValuesFromPlayerPrefs() const;
    void SetKoreanTosValues(const Answers& answers);

    IPlayerPrefs& _preferences;
    const GameInstantiator& _instantiator;
};

} // namespace Quorvel::Tillwick
