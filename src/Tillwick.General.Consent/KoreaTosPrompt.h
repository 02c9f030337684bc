#pragma once

#include "Kiln/streams/Stream.h"

#include <vector>

namespace Quorvel {
class GameInstantiator;
class IPlayerPrefs;
} // namespace Quorvel

namespace Quorvel::Tillwick {

// The Korean terms, in the order in which they are shown.
enum class KoreaConsentResults {
    TermsOfUse,
    CollectionOfPersonalData,
    InternationalTransfer,
    AdsConsent,
    Over16
};

// Has a Korean player agree to the terms one by one, and remembers the answers.
class KoreaTosPrompt {
public:
    KoreaTosPrompt(IPlayerPrefs& preferences, const GameInstantiator& instantiator)
        : _preferences(preferences), _instantiator(instantiator) {}

    // The remembered answers, in that order.
    std::vector<bool> Answers() const;
    bool AdsConsent() const { return Answers()[static_cast<std::size_t>(KoreaConsentResults::AdsConsent)]; }
    // All but the one about advertising are needed.
    static bool EnoughKoreanTosActivated(const std::vector<bool>& answers);

    // Shows the terms. It sends true when the player has answered and the answers are remembered.
    Kiln::Stream<bool> Ask();

private:
    void Remember(const std::vector<bool>& answers);

    IPlayerPrefs& _preferences;
    const GameInstantiator& _instantiator;
};

} // namespace Quorvel::Tillwick
