#pragma once

#include "Kiln/tasks/Task.h"
#include "Tillwick.General.Consent/core/ConsentInfo.h"

namespace Quorvel {
class GameInstantiator;
class IPlayerPrefs;
} // namespace Quorvel

namespace Quorvel::Tillwick {

// Has a Korean player agree to the terms one by one, and remembers the answers.
class KoreaTosPrompt {
public:
    using Answers = ConsentAnswers<KoreaConsentResults>;

    KoreaTosPrompt(IPlayerPrefs& preferences, const GameInstantiator& instantiator)
        : _preferences(preferences), _instantiator(instantiator) {}

    // Asks only who hasn't agreed to enough yet.
    Kiln::Task<ConsentInfo::KoreaTerms> CheckKoreaConsents();
    // Shows the terms. It sends the player's answers when they are remembered.
    Kiln::Stream<ConsentInfo::KoreaTerms> RequestKoreaTosPopup();

    // All but the one about advertising are needed.
    static bool EnoughKoreanTosActivated(const Answers& answers);

private:
    Answers GetValuesFromPlayerPrefs() const;
    void SetKoreanTosValues(const Answers& answers);

    IPlayerPrefs& _preferences;
    const GameInstantiator& _instantiator;
};

} // namespace Quorvel::Tillwick
