#pragma once

#include "Kiln/streams/Property.h"
#include "Kiln/tasks/Task.h"
#include "Tillwick.General.Consent/core/ConsentInfo.h"

namespace Quorvel::Tillwick {

class CmpPrompt;
class KoreaTosPrompt;
class OneTrustWrapper;
class SavedCmpChoice;
class TosPrompt;

// Asks the player for the terms and consents that local law requires, at the start of the game and in the
// settings, and publishes the result.
class ConsentRunner {
public:
    ConsentRunner(OneTrustWrapper& platform, CmpPrompt& cmpPrompt, TosPrompt& terms,
                  KoreaTosPrompt& koreanTerms, SavedCmpChoice& savedChoice)
        : _platform(platform), _cmpPrompt(cmpPrompt), _terms(terms), _koreanTerms(koreanTerms),
          _savedChoice(savedChoice) {}

    // Finds out which law applies, at the first call only.
    Kiln::Task<> Setup();
    // Finishes when the player has answered everything. acceptedVersion is the version of the terms in the
    // save.
    Kiln::Task<> CheckConsents(int acceptedVersion);

    // Ready once CheckConsents has finished. Also notifies of answers that change nothing.
    Kiln::ReadOnlyProperty<Tillwick::ConsentInfo> ConsentInfo() const { return _consentInfo; }
    RegulationType Regulation() const;

    // Whether the law lets the player choose: on the pages of the consent platform, or in the Korean terms.
    bool CmpRequiredForRegion() const;
    bool KoreanConsentRequiredForRegion() const { return IsPipaRegulation(Regulation()); }
    // Lets the player change the answers.
    void ShowCmpFromSettings();

private:
    Kiln::Task<Tillwick::ConsentInfo> Ask(int acceptedVersion);
    void TakeKoreanTerms(const Tillwick::ConsentInfo::KoreaTerms& answer);
    void TakeSettingsChoice(const Tillwick::ConsentInfo::Result& answer);
    void TellPlatform(const Tillwick::ConsentInfo::KoreaTerms& answer);
    void Publish(Tillwick::ConsentInfo info);
    void SaveChoice(const Tillwick::ConsentInfo& info);

    OneTrustWrapper& _platform;
    CmpPrompt& _cmpPrompt;
    TosPrompt& _terms;
    KoreaTosPrompt& _koreanTerms;
    SavedCmpChoice& _savedChoice;
    Kiln::Property<Tillwick::ConsentInfo> _consentInfo;
    Kiln::Subscription _change; // answers given in the settings
};

} // namespace Quorvel::Tillwick
