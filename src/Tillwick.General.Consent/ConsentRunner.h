#pragma once

#include "Tillwick.General.Consent/cmp/CmpPrompt.h"

namespace Quorvel::Tillwick {

class KoreaTosPrompt;
class SavedCmpChoice;
class TosPrompt;

// Asks the player for the terms and consents that the law there wants, when the game starts and in the
// settings, and tells what came of it.
class ConsentRunner {
public:
    ConsentRunner(OneTrustWrapper& platform, CmpPrompt& banner, TosPrompt& terms, KoreaTosPrompt& koreanTerms,
                  SavedCmpChoice& savedChoice)
        : _platform(platform), _banner(banner), _terms(terms), _koreanTerms(koreanTerms),
          _savedChoice(savedChoice) {}

    // Finds out which law holds.
    Kiln::Task<> Setup();
    // Finishes when the player has answered all there is to answer. The save tells which terms its player has
    // accepted.
    Kiln::Task<> CheckConsents(int acceptedVersion);

    // Has no value before that. Each later answer is told, also one that changes nothing.
    Kiln::ReadOnlyProperty<Tillwick::ConsentInfo> ConsentInfo() const { return _consentInfo; }
    RegulationType Regulation() const { return _state.Regulation; }

    // Whether the settings offer to change the answers.
    bool CanShowCmp() const;
    void ShowCmpFromSettings();

private:
    Kiln::Task<Tillwick::ConsentInfo> Ask(int acceptedVersion);
    void Publish(const Tillwick::ConsentInfo& info);

    OneTrustWrapper& _platform;
    CmpPrompt& _banner;
    TosPrompt& _terms;
    KoreaTosPrompt& _koreanTerms;
    SavedCmpChoice& _savedChoice;
    CmpInitializationData _state;
    const Kiln::Property<Tillwick::ConsentInfo> _consentInfo = Kiln::Property<Tillwick::ConsentInfo>::Unset();
    Kiln::Subscription _change; // which the player makes in the settings
};

} // namespace Quorvel::Tillwick
