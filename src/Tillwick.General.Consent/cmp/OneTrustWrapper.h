#pragma once

#include "Tillwick.General.Consent/cmp/CmpResult.h"
#include "Tillwick.General.Consent/cmp/IOneTrustSdk.h"
#include "Tillwick.General.Consent/core/ChangeReason.h"
#include "Tillwick.General.Consent/core/RegulationType.h"

namespace Quorvel {
class OneTrustContentViewController;
}

namespace Quorvel::Tillwick {

// What the consent platform knows when the game starts.
struct CmpInitializationData {
    bool Ready = false; // it has answered, or failed
    RegulationType Regulation = RegulationType::InitializationError;
    bool CmpNeededForRegion = false;      // the law wants an answer before anything else
    CmpResult InitialCmpData = {};        // answers of earlier days
    bool RestoredFromSavedChoice = false; // by the game, as the platform has failed
};

// The game's way to the consent platform: it speaks of the game's own few consents, and never fails.
class OneTrustWrapper {
public:
    OneTrustWrapper(IOneTrustSdk& platform, OneTrustContentViewController& pages)
        : _platform(platform), _pages(pages) {}

    // Starts the platform, for which nobody waits longer than ten seconds.
    Kiln::Task<CmpInitializationData> Setup();
    bool ShouldShowBanner() const { return _platform.ShouldShowBanner(); }

    // Both send every answer from then on.
    Kiln::Stream<CmpResult> LoadBanner();
    Kiln::Stream<CmpResult> LoadPreferenceCenter();
    void CloseBanner();
    // Without an answer, by the player or because they couldn't be shown.
    Kiln::Stream<bool> OnPagesClosed() const;

    // An answer from elsewhere, for partners who ask the platform. What the player hasn't just decided is
    // kept only with the next change.
    void UpdateAdPersonalizationTcfConsent(bool isGranted, const ConsentWriteContext& context);
    // The answers as registered partners read them; empty where there are none.
    std::string GetTCFString() const;

private:
    static void DeleteProfileFileIfEmpty();
    CmpInitializationData ReadState() const;
    CmpResult CollectConsentStatuses() const;
    Kiln::Stream<CmpResult> Answers() const;

    IOneTrustSdk& _platform;
    OneTrustContentViewController& _pages;
};

} // namespace Quorvel::Tillwick
